#pragma once
#include "deeds.h"
#include "game/scene/Dlg.h"

// What the player has achieved, on a page for each kind, and the tasks of the story on another.
class DlgAchievement : public Dlg {
public:
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const Achievements& known);

private:
    void choose(int page);
    void drawDots();

    void listDeeds();
    void drawDeed(const Ui& row, const CfgAchievement& deed);
    void fetch(const Ui& row, const CfgAchievement& deed);

    void drawPoints();
    void drawMilestone(int number, const CfgAchievementPoints& bar, const AchievementPointsRecord& reached);
    void fetchMilestone(const Award& award);
    AchievementPointsRecord& reachedOn(int page);

    void askForStory();
    void listStory(const std::vector<StoryTaskRecord>& tasks, bool anyOpen);

    Achievements all;
    int page = 0;
    bool storyListed = false;
};
