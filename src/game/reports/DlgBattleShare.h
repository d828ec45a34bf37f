#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/records/friends.h"

// Passes a battle on to everybody, to the player's country and to his friends.
class DlgBattleShare : public Dlg {
public:
    static constexpr int weeklyReport = 100;  // in place of the mode of the battle's room

    void onCreate() override;
    void onShow(int64_t log, int type, int sid);  // the game server that keeps it

private:
    void takeFriends(std::vector<FriendRecord> pairs);
    void choose(int64_t uid, bool chosen);
    void share();
    void tellFriends(const std::set<int64_t>& told) const;

    int64_t log = 0;
    int type = 0, sid = 0;
    std::vector<FriendRecord> friends;
    std::set<int64_t> chosen;
};
