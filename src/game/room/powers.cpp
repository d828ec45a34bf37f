#include "powers.h"

#include <algorithm>

#include "game/store/Lords.h"
#include "game/store/RoleState.h"

namespace {
std::vector<Power> campsOf(const std::set<int64_t>& holders) {
    std::vector<Power> powers;
    for (const auto& [camp, record] : the<Lords>().Camps)
        if (camp > 0 && !record.state && holders.contains(camp)) powers.push_back({camp, record.uname, record.color});
    std::ranges::stable_partition(powers, [&](const Power& power) { return the<RoleState>().isSelfCamp(power.camp); });
    return powers;
}
}  // namespace

std::vector<Power> powersOf(const std::vector<AllianceRecord>& alliances, const std::set<int64_t>& holders) {
    const auto& user = the<RoleState>();
    if (user.hasCamps()) return campsOf(holders);

    std::vector<Power> powers;
    std::set<int64_t> listed;
    const auto add = [&](int64_t uid, bool allied = false) {
        const auto* lord = the<Lords>().rolesInfo.find(uid);
        if (lord && listed.insert(uid).second) powers.push_back({lord->camp, lord->uname, lord->color, allied});
    };
    const auto addPair = [&](const AllianceRecord& pact) {
        const bool second = user.isSelf(pact.other);
        add(second ? pact.other : pact.owner);
        add(second ? pact.owner : pact.other, true);
    };
    const auto isOwn = [&](const AllianceRecord& pact) { return user.isSelf(pact.owner) || user.isSelf(pact.other); };
    const auto holds = [](const AllianceRecord& pact) { return pact.state == AllianceRecord::concluded; };
    for (const auto& pact : alliances)
        if (holds(pact) && isOwn(pact)) addPair(pact);
    add(user.uinfo.uid);
    for (const auto& pact : alliances)
        if (holds(pact)) addPair(pact);
    for (const auto& [uid, lord] : the<Lords>().rolesInfo)
        if (uid > 0 && !lord.state && holders.contains(lord.camp)) add(uid);
    return powers;
}
