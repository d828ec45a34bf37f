#pragma once
#include "game/scene/Dlg.h"

// A latecomer is given a part of what the others have had since the match began. He has to take it; only if the server
// refuses it can he close the dialog.
class DlgProCompensation : public Dlg {
public:
    DlgProCompensation() : Dlg("DlgProCompensation.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;
    bool needBgClickClose() const override { return false; }

    static void offer();  // opens it if something is due to the player

private:
    void take();
};
