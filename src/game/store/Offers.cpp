#include "Offers.h"

#include "OfPlayer.h"
#include "core/now.h"

static const OfPlayer<Offers> ofPlayer;

void Offers::iniChargeGift(const Json& reply) {
    const bool none = reply.empty() || !reply.is_structured();
    charge_award = none ? std::nullopt : std::optional(from<ChargeAward>(reply));
    tell(OffersChanged{});
}

std::vector<AreaAct> Offers::open() const {
    auto offers = AreaActInfo;
    std::erase_if(offers, [](const auto& offer) { return offer.userendTs <= now() || offer.finishTs; });
    return offers;
}
