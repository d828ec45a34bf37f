#include "Diplomacy.h"

#include "OfPlayer.h"

static const OfPlayer<Diplomacy> ofPlayer;

void Diplomacy::initHostiles(const Json& reply) {
    hostile.clear();
    for (const auto& [uid, count] : from<std::vector<HostilityRecord>>(reply)) hostile[uid] = count;
}
