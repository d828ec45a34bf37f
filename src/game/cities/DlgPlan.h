#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// The workshop of tactic cards.
class DlgPlan : public StandIn {
public:
    static void open(const Screen& /*from*/) { the<SceneMain>().showDialog<DlgPlan>(); }
    // For a dialog that lacks cards: the workshop takes its place, once the tutorial lets the player make some.
    static void openInPlaceOf(Dlg& dialog) {
        dialog.onClose();
        the<SceneMain>().showDialog<DlgPlan>();
    }
    void onShow() {}
};
