#pragma once
#include "game/Dlg.h"
#include "game/records/servers.h"

// Picks a game server: from the last ones played on, or from all.
class DlgServerSelect : public Dlg {
public:
    using Chosen = std::function<void(int sid)>;

    void onCreate() override { build("DlgServerSelect.csb"); }
    void onShow(Chosen next);
    void onBtnClick(Widget&) override { onClose(); }

private:
    void addServer(ScrollView& list, const Widget& item, const ServerEntry& server, Vec corner);

    Chosen chosen;
};
