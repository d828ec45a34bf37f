#pragma once
#include "core/text.h"
#include "game/Dlg.h"

// Counts down to the end of a server's maintenance, with the news to read, and then starts from the beginning.
class DlgWaitForServer : public Dlg {
public:
    void onCreate() override { build("DlgWaitForServer.csb"); }
    void onShow(int64_t end, const RteList& news);
    void onClose() override;
    bool needBgClickClose() const override { return false; }

private:
    int64_t left() const;
    void tick();

    int64_t end = 0;
    ActionHandle countdown = 0;
};
