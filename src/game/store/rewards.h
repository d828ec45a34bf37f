#pragma once
#include "records/RewardRecord.h"

using Rewards = std::vector<RewardRecord>;

// Takes over what the server has granted or, with a negative amount, charged. The screens tell the player with
// `addItemArry`; this alone is for a caller with a message of its own.
void receive(const Rewards& rewards);

bool isSouls(const RewardRecord& reward);  // of a general whom the player has already

struct BelongingsChanged {};  // items, equipment or generals; for resources there is PlayerChanged

std::string itemName(int itemid);  // of anything that can be owned; empty if nothing has that id
