#include "Pacts.h"

#include <algorithm>

namespace {
enum { offered, concluded };  // all else is over

bool names(const AllianceRecord& pact, int64_t uid) { return uid && (pact.owner == uid || pact.other == uid); }
}  // namespace

// Without the other one it is about its owner and the player; a request is then over. Two who have become allies want
// nobody else any more, even after they have parted.
void Pacts::take(const AllianceRecord& news) {
    const auto isAccepted = [&news](const auto& known) { return known.id == news.id && known.state == concluded; };
    if (news.state == offered && std::ranges::any_of(records, isAccepted)) return;  // it is told late
    auto pact = news;
    if (!pact.other) pact.other = player;
    forget(pact.owner, pact.other);
    if (pact.state == concluded)
        std::erase_if(records, [&](const auto& known) {
            return known.state == offered && (names(known, pact.owner) || names(known, pact.other));
        });
    const bool waits = news.other && pact.state == offered && names(pact, player);
    if (pact.state == concluded || waits) records.push_back(pact);
}

bool Pacts::isAsked() const {
    return !ally() && std::ranges::any_of(
                          records, [this](const auto& pact) { return pact.state == offered && pact.other == player; });
}

void Pacts::forget(int64_t one, int64_t other) {
    std::erase_if(records, [&](const auto& known) { return names(known, one) && names(known, other); });
}

void Pacts::withdraw() {
    std::erase_if(records, [this](const auto& known) { return known.state == offered && known.owner == player; });
}

void Pacts::part() { forget(player, ally()); }

int64_t Pacts::partnerOf(int64_t uid) const {
    for (const auto& pact : records)
        if (pact.state == concluded && names(pact, uid)) return pact.owner == uid ? pact.other : pact.owner;
    return 0;
}

int64_t Pacts::requestWith(int64_t uid) const {
    for (const auto& pact : records)
        if (pact.state == offered && names(pact, uid)) return pact.id;
    return 0;
}

Pacts::Tie Pacts::tieTo(int64_t uid) const {
    if (const auto partner = partnerOf(uid)) return partner == player ? Tie::ally : Tie::elsewhere;
    for (const auto& pact : records)
        if (pact.state == offered && names(pact, uid)) return pact.owner == player ? Tie::asked : Tie::asks;
    return Tie::none;
}
