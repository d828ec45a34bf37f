#pragma once
#include "game/store/records/RewardRecord.h"
#include "tables/Award.h"

namespace practice {
class Player;

void endow(Player& player);  // with what everybody starts with

// Gives a reward. The answer to the call tells the client of it: `return grant(me, pack.awards);`
std::vector<RewardRecord> grant(Player& player, const Awards& awards);
// The same where no answer tells of it: for what he hasn't called for, or what the client doesn't count.
void bring(Player& player, const Awards& awards);
// Takes a price, or refuses the call. The client takes it off its own records once the call has succeeded.
void pay(Player& player, int itemid, int64_t amount);
}  // namespace practice
