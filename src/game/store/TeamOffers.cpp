#include "TeamOffers.h"

#include <algorithm>

#include "OfPlayer.h"
#include "RoleState.h"
#include "core/tell.h"
#include "news.h"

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
    AllianceRecord found;
    for (const auto& [id, offer] : offers)
        if (partnerIn(offer) == partner && sideOf(offer) > sideOf(found)) found = offer;
    return found;
}

bool TeamOffers::awaitAnswer() const {
    return std::ranges::any_of(offers, [](const auto& known) { return sideOf(known.second) == invites; });
}

bool TeamOffers::init(const Json& reply) {
    if (changed.isNewerThanAnswer()) return false;
    offers.clear();
    for (const auto& offer : from<std::vector<AllianceRecord>>(reply)) put(offer);
    tell(TeamInvitation{});
    return true;
}

void TeamOffers::take(const AllianceRecord& offer) {
    put(offer);
    change();
}

void TeamOffers::invite(const AllianceRecord& offer) {
    std::erase_if(offers, [](const auto& known) { return sideOf(known.second) == invited; });
    take(offer);
}

void TeamOffers::forget(int64_t id) {
    offers.erase(id);
    change();
}

// A lord's new offer takes the place of his last, whose end may not have been told. An end may name the friend alone.
void TeamOffers::put(const AllianceRecord& offer) {
    const auto ends = [&offer](const auto& known) {
        return offer.id ? known.first == offer.id : partnerIn(known.second) == partnerIn(offer);
    };
    if (sideOf(offer) == nobody) return void(std::erase_if(offers, ends));
    std::erase_if(offers, [&offer](const auto& known) { return known.second.owner == offer.owner; });
    offers[offer.id] = offer;
}

void TeamOffers::change() {
    changed.came();
    tell(TeamInvitation{});
}
