#pragma once
#include "game/scene/Dlg.h"

// What the ally has written.
class DlgDiplomacyMsg : public Dlg {
public:
    DlgDiplomacyMsg() : Dlg("DlgDiplomacyMsg.csb") {}
    void onShow();
    void draw() override;
};
