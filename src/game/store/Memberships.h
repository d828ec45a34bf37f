#pragma once
#include "core/modules.h"
#include "records/memberships.h"

// The player's membership cards.
struct Memberships {
    VipTable VipInfo;
    bool sellsCards = false;  // whether the server has memberships at all

    void initUserVipInfo(const Json& reply);
    int userIsVip() const;  // 1 ordinary, 2 supreme, 3 both
};
