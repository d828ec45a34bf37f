#pragma once
#include "core/records.h"

// A camp of the emperor's contest while its battle is still ahead: its lord, and what he calls out to heroes.
struct LordRecord {
    int64_t uid = 0;
    std::string uname;
    int64_t camp = 0;
    int force = 1;
    std::string paper;
    RECORD(uid, uname, camp, force, paper)
};

// How many heroes want to follow a lord, or do already.
struct FollowingRecord {
    int64_t camp = 0;
    int num = 0;
    RECORD(camp, num)
};

// A hero in a lord's hall, or the lord himself.
struct HeroRecord {
    int64_t uid = 0;
    std::string uname;
    int force = 1;
    int position = 0;  // 1 the lord
    int state = 0;     // 1 accepted by him
    int64_t joinTs = 0;
    RECORD(uid, uname, force, position, state, joinTs)
};

// A member of the player's camp.
struct MateRecord {
    int64_t uid = 0;
    std::string uname;
    int force = 1;
    int position = 0;  // 1 the lord, 2 the general, 3 the strategist
    int pos = 0;       // their order
    RECORD(uid, uname, force, position, pos)
};

// A bet on who falls next.
struct QuizRecord {
    int64_t id = 0;
    int cfgid = 0;              // its tier in `cfg_emperor_quiz`
    std::vector<int64_t> camp;  // in the order in which they are to fall
    int state = 0;              // 0 running, 1 won, 2 lost
    int step = 0;               // so many have come true
    RECORD(id, cfgid, camp, state, step)
};

// A lord who can be bet on.
struct QuizCampRecord {
    int64_t camp = 0;
    std::string uname;
    int force = 1;
    int state = 0;  // 0 while he stands
    RECORD(camp, uname, force, state)
};
