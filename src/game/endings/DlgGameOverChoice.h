#pragma once
#include "game/scene/Dlg.h"

// The adviser lets a novice who has won rise to the office where the lobby opens, or stay among the novices.
class DlgGameOverChoice : public Dlg {
public:
    DlgGameOverChoice() : Dlg("DlgGameOverChoice.csb") {}
    void onCreate() override;
    void onShow(Act chosen) { leave = std::move(chosen); }
    bool needBgClickClose() const override { return false; }

private:
    void study();

    Act leave;
};
