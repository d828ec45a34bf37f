#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/servers.h"

// Picks a game server: from the last ones played on, or from all.
class DlgServerSelect : public Dlg {
public:
    using Chosen = std::function<void(int sid)>;

    DlgServerSelect() : Dlg("DlgServerSelect.csb") {}
    void onShow(Chosen next);
    void draw() override;

private:
    void fill(const std::string& list, const std::vector<ServerEntry>& servers);
    void drawServer(const Ui& row, const ServerEntry& server);

    Chosen chosen;
};
