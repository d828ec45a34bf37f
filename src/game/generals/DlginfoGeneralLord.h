#pragma once
#include "game/scene/Dlg.h"

// The lords whom a general would suit as a lieutenant.
class DlginfoGeneralLord : public Dlg {
public:
    DlginfoGeneralLord() : Dlg("DlginfoGeneralLord.csb") {}
    void onShow(int gid);
    void draw() override;

private:
    int gid = 0;
};
