#pragma once
#include "game/scene/Dlg.h"

// All generals of the player, a card for each.
class DlgListMyGeneral : public Dlg {
public:
    DlgListMyGeneral() : Dlg("DlgListMyGeneral.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;
    void clear() override;

private:
    void fitScreen();
    void drawChoices();
    void drawRosters();
    void drawCards();
    void chooseRoster(int number);
    void look(int gid);
    void openTeams();

    int selectQueue = 0;  // the roster that is shown
    bool showLieutenant = true, showEquip = false;
};
