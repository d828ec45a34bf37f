#include "Pacts.h"

#include <algorithm>

namespace {
constexpr auto offered = AllianceRecord::offered, concluded = AllianceRecord::concluded;

bool names(const AllianceRecord& pact, int64_t uid) { return uid && (pact.owner == uid || pact.other == uid); }
}  // namespace

// A record without `other` means the player, and an offer is then over. Two lords may make each other an offer at the
// same time: a record only changes its owner's. A pact ends all other offers of both, even after they have parted.
void Pacts::take(const AllianceRecord& news) {
    const auto isAccepted = [&news](const auto& known) { return known.id == news.id && known.state == concluded; };
    if (news.state == offered && std::ranges::any_of(records, isAccepted)) return;  // an old push
    auto pact = news;
    if (!pact.other) pact.other = player;
    const bool waits = news.other && pact.state == offered && names(pact, player);
    std::erase_if(records, [&pact, waits](const auto& known) {
        if (pact.state == concluded) return names(known, pact.owner) || names(known, pact.other);
        const bool isReplaced = waits && known.owner == pact.owner && known.other == pact.other;
        return known.state == offered && (known.id == pact.id || isReplaced);
    });
    if (pact.state == concluded || waits) records.push_back(pact);
}

bool Pacts::isAsked() const {
    return !ally() && std::ranges::any_of(
                          records, [this](const auto& pact) { return pact.state == offered && pact.other == player; });
}

void Pacts::withdraw() {
    std::erase_if(records, [this](const auto& known) { return known.state == offered && known.owner == player; });
}

void Pacts::part() {
    std::erase_if(records, [this](const auto& known) { return known.state == concluded && names(known, player); });
}

void Pacts::forget(int64_t lord) {
    std::erase_if(records, [lord](const auto& known) { return names(known, lord); });
}

int64_t Pacts::partnerOf(int64_t uid) const {
    for (const auto& pact : records)
        if (pact.state == concluded && names(pact, uid)) return pact.owner == uid ? pact.other : pact.owner;
    return 0;
}

int64_t Pacts::offer(int64_t owner, int64_t other) const {
    for (const auto& pact : records)
        if (pact.state == offered && pact.owner == owner && pact.other == other) return pact.id;
    return 0;
}

Pacts::Tie Pacts::tieTo(int64_t uid) const {
    if (const auto partner = partnerOf(uid)) return partner == player ? Tie::ally : Tie::elsewhere;
    return requestFrom(uid) ? Tie::asks : requestTo(uid) ? Tie::asked : Tie::none;
}
