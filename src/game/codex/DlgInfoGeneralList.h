#pragma once
#include "game/scene/Dlg.h"
#include "tables/generals.h"

// What there is to know of a general, whether the player has him or not.
class DlgInfoGeneralList : public Dlg {
public:
    DlgInfoGeneralList() : Dlg("DlgInfoGeneralList.csb") {}
    void onCreate() override;
    void onShow(int gid, Act closed = {});
    void draw() override;

private:
    void drawValues(const CfgGeneral& row);
    void drawSkill(const CfgGeneral& row);
    void drawTalents(const CfgGeneral& row);
    void drawAwakening(const CfgGeneral& row);
    void drawCombos(const CfgGeneral& row);

    int gid = 0;
};
