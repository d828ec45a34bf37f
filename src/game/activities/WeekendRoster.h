#pragma once
#include "game/store/records/weekend.h"

// Who is in the player's team, who was asked to come, and who asks the player. The server's news of one and the same
// change may come twice, or with an answer that knows it already.
class WeekendRoster {
public:
    struct Place : WeekendMember {
        bool invite = false;  // he hasn't answered yet
    };

    void take(const WeekendTeamInfo& info);
    void add(const WeekendMember& member, bool invite);
    bool remove(int64_t uid);
    void closeInvitations();  // while the team looks for rivals nobody can come

    void addInvitation(const WeekendInvitation& invitation);  // the latest comes first
    bool removeInvitation(int64_t queue);

    bool isLed() const;                  // by the player
    std::string namesOfInvited() const;  // each between blanks

    std::vector<Place> places;
    std::vector<WeekendInvitation> invitations;
};
