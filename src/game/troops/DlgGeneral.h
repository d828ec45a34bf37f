#pragma once
#include "SoldierCount.h"
#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"

// How many soldiers one general leads in the city where he stands, or where he waits for them.
class DlgGeneral : public Dlg {
public:
    DlgGeneral() : Dlg("DlgGeneral.csb") {}
    void onCreate() override;
    void onShow(int gid, int cid);
    void draw() override;

private:
    const GeneralRecord& general() const;
    bool isEndless() const;

    void drawPrice();
    void confirm();

    int gid = 0, cid = 0;
    int led = 0;  // soldiers, when it was last drawn
    SoldierCount soldiers;
};
