#include "TeamOffers.h"

#include "OfPlayer.h"
#include "RoleState.h"

static const OfPlayer<TeamOffers> ofPlayer;

namespace {
int64_t partnerIn(const AllianceRecord& offer) {
    return the<RoleState>().isSelf(offer.owner) ? offer.other : offer.owner;
}
}  // namespace

TeamOffers::Side TeamOffers::sideOf(const AllianceRecord& offer) {
    if (!offer.id || !offer.owner || !offer.other || offer.rid) return nobody;
    return the<RoleState>().isSelf(offer.owner) ? invited : invites;
}

AllianceRecord TeamOffers::find(int64_t partner) const {
    AllianceRecord found;
    for (const auto& [id, offer] : offers)
        if (partnerIn(offer) == partner && sideOf(offer) > sideOf(found)) found = offer;
    return found;
}

void TeamOffers::init(const Json& reply) {
    offers.clear();
    for (const auto& offer : from<std::vector<AllianceRecord>>(reply)) take(offer);
}

// A lord's new offer takes the place of his last, whose end may not have been told.
void TeamOffers::take(const AllianceRecord& offer) {
    if (sideOf(offer) == nobody) return forget(offer.id);
    std::erase_if(offers, [&offer](const auto& known) { return known.second.owner == offer.owner; });
    offers[offer.id] = offer;
}

void TeamOffers::invite(const AllianceRecord& offer) {
    std::erase_if(offers, [](const auto& known) { return sideOf(known.second) == invited; });
    take(offer);
}
