#pragma once
#include "core/records.h"

// Two players who know each other, or want to; also an entry of the black list, there without `uid`.
struct FriendRecord {
    enum { asked, friends, refused };

    int64_t uid = 0, taruid = 0;  // who asked whom
    std::string uname;            // the other player's, as are the next ones
    int force = 1;
    int office = 0;
    int64_t rid = 0;
    int state = asked;
    int online = 1;
    int64_t lastChat = 0;
    RECORD(uid, taruid, uname, force, office, rid, state, online, lastChat)
};
