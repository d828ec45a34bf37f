#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/lords.h"

// The player's match is over. It stands there while the results are fetched, and leads out of the room if they never
// come.
class DlgGameOverSimple : public Dlg {
public:
    DlgGameOverSimple() : Dlg("DlgGameOverSimple.csb") {}
    void onCreate() override;
    void onShow(bool live);  // has it just happened, or does he come back to it?
    bool needBgClickClose() const override { return false; }
    static bool isDue();

private:
    void askForCamp(const std::string& module);
    void askForPlayer();
    void leave();
    void showResult(const RoleRecord& player);

    bool live = false;
};
