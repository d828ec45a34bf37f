#pragma once
#include "Kept.h"
#include "game/store/records/items.h"
#include "game/store/records/lords.h"
#include "game/store/records/tasks.h"
#include "tables/Award.h"
#include "tables/Table.h"

namespace practice {
class Player;

// What a player owns and has done outside the rooms.
struct Belongings {
    Table<&ItemStack::itemid> items;
    Table<&TimedStack::id> timed;
    Table<&ItemUse::itemid> used;  // today
    Table<&VipRecord::vipId> cards;
    TaskInfo tasks;
    RECORD(items, timed, used, cards, tasks)
};
extern template Belongings& Kept::the();

// The gold that was spent, by the day of the game.
struct Spending {
    std::map<int64_t, int64_t> days;
    RECORD(days)
};

void endow(Player& player);  // with what everybody starts with

// Gives a reward. The answer to the call tells the client of it: `return grant(me, pack.awards);`
std::vector<RewardRecord> grant(Player& player, const Awards& awards);
// The same where no answer tells of it: for what he hasn't called for, or what the client doesn't count.
void bring(Player& player, const Awards& awards);
// Takes a price, or refuses the call. The client takes it off its own records once the call has succeeded.
void pay(Player& player, int itemid, int64_t amount);
}  // namespace practice
