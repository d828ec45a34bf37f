#pragma once
#include "core/modules.h"
#include "records/topUps.h"

// What the player alone gets for a top-up.
struct Offers {
    std::optional<ChargeAward> charge_award;
    std::vector<AreaAct> AreaActInfo;

    void iniChargeGift(const Json& reply);
    void initAreaActInfo(const Json& reply) { AreaActInfo = from<std::vector<AreaAct>>(reply); }

    std::vector<AreaAct> open() const;  // those that can still be taken
};
