#pragma once
#include "game/store/records/memberships.h"
#include "gameDay.h"

inline bool runs(const VipRecord& card, int64_t now) { return card.endTs > now; }

// A card gives its reward once a day. The server says so when a day begins, but it may say nothing.
inline bool rewardWaits(const VipRecord& card, int64_t now) {
    return runs(card, now) && (card.fetchTs <= 0 || gameDay(card.fetchTs) < gameDay(now));
}
