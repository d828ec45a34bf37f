#pragma once
#include "core/text.h"
#include "game/scene/Dlg.h"

// Counts down to the end of a server's maintenance, with the news to read, and then starts from the beginning.
class DlgWaitForServer : public Dlg {
public:
    DlgWaitForServer() : Dlg("DlgWaitForServer.csb") {}
    void onShow(int64_t until, const RteList& news);
    bool needBgClickClose() const override { return false; }
    void onClose() override {}  // whatever else closes the dialogs, the player still has to wait
    void end() { Dlg::onClose(); }
};
