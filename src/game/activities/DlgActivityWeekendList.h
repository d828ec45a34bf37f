#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/GameMode.h"

// How the weekend's two games are played, and what they bring. This weekend's is shown first, if there is one.
class DlgActivityWeekendList : public Dlg {
public:
    DlgActivityWeekendList() : Dlg("DlgActivityWeekendList.csb") {}
    void onCreate() override;
    void onShow(int game) { choose(game ? game : mode); }

private:
    void choose(int game);
    void showPage(bool rewards);
    void drawRewards();

    int mode = GameMode::WGEMPEROR;
    std::vector<Ref<Widget>> words;  // among the tables
};
