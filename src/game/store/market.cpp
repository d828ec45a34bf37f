#include "market.h"

#include "RoleState.h"

bool canVisitMarket(const RoleState& player) {
    return player.uinfo.winTimes >= winsForMarket && !player.in_watch && !player.isLYC();
}
