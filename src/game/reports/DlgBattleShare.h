#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/records/chats.h"
#include "game/store/records/friends.h"

// Passes a battle on to everybody, to the player's country and to his friends.
class DlgBattleShare : public Dlg {
public:
    static constexpr int weeklyReport = 100;  // in place of the mode of the battle's room

    void onCreate() override;
    void onShow(int64_t log, int type, int sid);  // the game server that keeps it
    void draw() override;

private:
    void takeFriends(std::vector<FriendRecord> pairs);
    void share();

    ChatMessage report;  // as the conversations tell of it
    std::vector<FriendRecord> friends;
    std::set<int64_t> chosen;
};
