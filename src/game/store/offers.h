#pragma once
#include "UserData.h"
#include "core/TimeUtils.h"
#include "records/topUps.h"

// The top-ups offered to this player alone that can still be taken.
inline std::vector<AreaAct> openOffers() {
    auto offers = the<UserData>().AreaActInfo;
    std::erase_if(offers, [now = the<TimeUtils>().getUnixTimeStamp()](const auto& offer) {
        return offer.userendTs <= now || offer.finishTs;
    });
    return offers;
}
