#pragma once
#include "SoldierCount.h"
#include "game/scene/Dlg.h"

// How many soldiers without a general go from a city to another, so many steps away.
class DlgCarrySoldier : public Dlg {
public:
    void onCreate() override;
    void onShow(int cid, int tarcid, int steps);

private:
    void refresh();
    void drawCosts();
    int seconds() const;
    int64_t food() const;
    void send();
    void depart();

    int cid = 0, tarcid = 0, steps = 0;
    SoldierCount soldiers;
};
