#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/records/chats.h"

// Passes a battle on to everybody, to the player's country and to his friends.
class DlgBattleShare : public Dlg {
public:
    static constexpr int weeklyReport = 100;  // in place of the mode of the battle's room

    DlgBattleShare() : Dlg("DlgBattleShare.csb") {}
    void onCreate() override;
    void onShow(int64_t log, int type, int sid);  // the game server that keeps it
    void draw() override;

private:
    void share();

    ChatMessage report;  // as the conversations tell of it
    std::vector<int64_t> listed;
    std::set<int64_t> chosen;
    bool known = false;  // whom the server counts as his friends
};
