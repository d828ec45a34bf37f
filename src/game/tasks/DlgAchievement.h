#pragma once
#include "deeds.h"
#include "game/connection/LatestNews.h"
#include "game/scene/Dlg.h"

// What the player has achieved, on a page for each kind, and the tasks of the story on another.
class DlgAchievement : public Dlg {
public:
    DlgAchievement() : Dlg("DlgAchievement.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void choose(int page);
    void drawTabs();

    void askForDeeds();
    void listDeeds();
    void drawDeed(const Ui& row, const CfgAchievement& deed);
    void fetch(const CfgAchievement& deed);

    void drawPoints();
    void drawMilestone(int number, const CfgAchievementPoints& bar, const AchievementPointsRecord& reached);
    void fetchMilestone(int number, const Award& award);

    void askForStory();
    void listStory();

    int page = 0;
    LatestNews latestReward;
    std::vector<const CfgAchievement*> deeds;  // as they came when it was opened: none jumps from under a finger
};
