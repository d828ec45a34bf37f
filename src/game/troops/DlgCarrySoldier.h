#pragma once
#include "SoldierCount.h"
#include "game/scene/Dlg.h"

// How many soldiers without a general go from a city to another.
class DlgCarrySoldier : public Dlg {
public:
    DlgCarrySoldier() : Dlg("DlgCarrySoldier.csb") {}
    void onCreate() override;
    void onShow(int cid, int tarcid);
    void draw() override;

private:
    void drawCosts();
    int seconds() const;  // 0: there is no way any more
    int64_t food() const;
    void send();
    void depart();

    int cid = 0, tarcid = 0;
    SoldierCount soldiers;
};
