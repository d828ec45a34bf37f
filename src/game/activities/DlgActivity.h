#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/Activities.h"

// What is on for a while: a list of the activities, and the page of the chosen one.
class DlgActivity : public Dlg {
public:
    DlgActivity() : Dlg("DlgActivity.csb") {}
    static void open(const Screen& from);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void list();
    void findDue(const Activity& activity);
    void drawTabs();
    void drawTab(const Ui& row, const Activity& activity);
    void choose(int activity);
    void eachSecond();
    void refresh();

    std::vector<Ref<Activity>> listed;
    std::set<int> due;             // those with something to fetch, as far as is known
    std::set<int> waiting;         // those with a red dot: the player hasn't looked there since
    std::map<int, int64_t> dueAt;  // when those that only take time will have one
    int64_t today = 0;             // the game's day that is listed
    int64_t askedAt = 0;
    int chosen = 0;
};
