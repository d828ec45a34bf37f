#include "TeamOffers.h"

#include "OfPlayer.h"
#include "RoleState.h"

static const OfPlayer<TeamOffers> ofPlayer;

namespace {
int64_t partnerIn(const AllianceRecord& offer) {
    return !offer.owner || the<RoleState>().isSelf(offer.owner) ? offer.other : offer.owner;
}
}  // namespace

TeamOffers::Side TeamOffers::sideOf(const AllianceRecord& offer) {
    if (!offer.id || !offer.owner || !offer.other || offer.rid) return nobody;
    return the<RoleState>().isSelf(offer.owner) ? invited : invites;
}

AllianceRecord TeamOffers::find(int64_t partner) const {
    const auto known = offers.find(partner);
    return known == offers.end() ? AllianceRecord() : known->second;
}

void TeamOffers::init(const Json& reply) {
    offers.clear();
    for (const auto& offer : from<std::vector<AllianceRecord>>(reply)) take(offer);
}

void TeamOffers::take(const AllianceRecord& offer) {
    if (sideOf(offer) == nobody)
        forget(partnerIn(offer));
    else
        offers[partnerIn(offer)] = offer;
}

void TeamOffers::invite(const AllianceRecord& offer) {
    std::erase_if(offers, [](const auto& known) { return sideOf(known.second) == invited; });
    take(offer);
}
