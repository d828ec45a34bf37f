#pragma once
#include "core/records.h"

// A team for the weekend's game. It is named by its leader.
struct WeekendQueue {
    enum { forming, matching };  // anything else: it plays

    int64_t uid = 0;
    int mode = 0;  // a `GameMode`
    int state = forming;
    int64_t ts = 0;  // when it began to look for rivals
    RECORD(uid, mode, state, ts)
};

struct WeekendMember {
    int64_t uid = 0;
    std::string uname;
    int force = 1;
    int position = 0;  // 1 leads
    int64_t rid = 0;   // of the room where he plays just now
    RECORD(uid, uname, force, position, rid)
};

// Another team would like the player to come.
struct WeekendInvitation {
    int64_t queue = 0;
    std::string uname;  // its leader's, as is the face
    int force = 1;
    RECORD(queue, uname, force)
};

struct WeekendTeamInfo {
    WeekendQueue queue;
    std::vector<WeekendMember> member;     // nobody: the player is alone
    std::vector<WeekendMember> invite;     // who hasn't answered yet
    std::vector<WeekendInvitation> apply;  // to the player
    RECORD(queue, member, invite, apply)
};

// What the games have brought, and how much of the two rare goods was taken for it since Friday.
struct WeekendScore {
    int64_t score = 0;
    int ccExchange = 0, jzExchange = 0;
    RECORD(score, ccExchange, jzExchange)
};

// In the info of its activity: which game it is, and from when to when it is on.
struct WeekendEvent {
    int mode = 0, nextMode = 0;  // the second is announced before it begins
    int64_t sts = 0, ets = 0;
    RECORD(mode, nextMode, sts, ets)
};
