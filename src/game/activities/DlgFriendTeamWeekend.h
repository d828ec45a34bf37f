#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/friends.h"

// The friends who can be invited into the team: those who would play in the same kind of room.
class DlgFriendTeamWeekend : public Dlg {
public:
    void onCreate() override { build("DlgEmperorGuessSelect.csb"); }
    void onShow(const std::vector<FriendRecord>& all);
    void draw() override;

private:
    std::vector<FriendRecord> offered() const;
    void invite(int64_t uid);

    std::vector<FriendRecord> friends;
};
