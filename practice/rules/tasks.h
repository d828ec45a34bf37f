#pragma once
#include "game/store/records/RewardRecord.h"
#include "practice/Player.h"

namespace practice {
void setTasks(Player& me);    // those that everybody has from the start
void checkTasks(Player& me);  // what has been reached since; the player hears of it
void clearMerit(Player& me);  // for another day

// Each pays once, or refuses.
std::vector<RewardRecord> rewardMain(Player& me, int id);
std::vector<RewardRecord> rewardGrowth(Player& me, int id);
std::vector<RewardRecord> rewardOffice(Player& me, int id);
std::vector<RewardRecord> rewardMerit(Player& me, int box);

// At a match's end, pays the reward of its task if nobody has fetched it. Returns its points; 0 and below tell the
// result screen why there are none.
int settleOffice(Player& me);
}  // namespace practice
