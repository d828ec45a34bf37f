#pragma once
#include "game/store/records/ContestRecord.h"
#include "game/store/records/ContestRole.h"
#include "game/store/records/contest.h"
#include "tables/Table.h"

namespace practice {
struct Bet {
    QuizRecord record;
    int fallen = 0;  // so many camps had fallen before
    RECORD(record, fallen)
};

// The emperor's contest. A new one is announced some time after the last.
struct Contest {
    ContestRecord record;
    std::map<int64_t, ContestRole> roles;  // who has signed up, later rivals too
    std::map<int64_t, int> soldiers;       // that have come to their banners
    Table<&LordRecord::camp> lords;        // once the sign-up is over
    std::map<int64_t, int64_t> joined;     // when a hero came to his lord's hall; rivals are still on their way
    bool seated = false;                   // each camp is complete
    std::map<int64_t, std::vector<Bet>> bets;
    RECORD(record, roles, soldiers, lords, joined, seated, bets)
};
}  // namespace practice
