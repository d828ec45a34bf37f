#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/friends.h"

// The friends who can be invited into the team: those who would play in the same kind of room.
class DlgFriendTeamWeekend : public Dlg {
public:
    DlgFriendTeamWeekend() : Dlg("DlgEmperorGuessSelect.csb") {}
    void onShow(const std::vector<FriendRecord>& friends);
    void draw() override;

private:
    std::vector<FriendRecord> offered();
    void invite(int64_t uid);

    std::vector<int64_t> inOrder;  // friends, as the server has listed them, then those who came since
};
