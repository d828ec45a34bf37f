#pragma once
#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "game/store/records/weekend.h"

// The player's team, who was asked to come, and who asks the player. The server's news of one and the same change may
// come twice, late, or with an answer that knows it already.
class WeekendRoster {
public:
    struct Place : WeekendMember {
        bool invite = false;  // he hasn't answered yet
    };

    void take(const WeekendTeamInfo& info);
    void add(const WeekendMember& member, bool invite);
    void remove(int64_t uid);

    void match(const WeekendQueue& started);  // nobody can come while the team looks for rivals
    void gather();                            // the team takes members again

    void addInvitation(const WeekendInvitation& invitation);  // the latest comes first
    void removeInvitation(int64_t queue);

    bool isForming() const { return queue.state == WeekendQueue::forming; }
    bool isLed() const;                  // by the player
    std::string namesOfInvited() const;  // each between blanks

    WeekendQueue queue;
    std::vector<Place> places;
    std::vector<WeekendInvitation> invitations;
    LatestNews latest;
};

// The player has no team any more; the words tell him why.
struct TeamLeft {
    std::string words;
};
