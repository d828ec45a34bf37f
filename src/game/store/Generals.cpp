#include "Generals.h"

#include <algorithm>

#include "RoleState.h"
#include "core/text.h"
#include "engine/Settings.h"

std::vector<GeneralRecord*> standingIn(int cid, Table<&GeneralRecord::gid>& generals) {
    std::vector<GeneralRecord*> found;
    for (auto& [gid, general] : generals)
        if (general.cid == cid && general.teamid == 0) found.push_back(&general);
    std::stable_sort(found.begin(), found.end(), [](const auto* a, const auto* b) { return a->pos < b->pos; });
    return found;
}

void Generals::initMyGenerals(const Json& reply) { read(reply, generalsInfo); }

void Generals::initAllQueue(const Json& reply) {
    read(reply, allGeneralsQueue);
    allGeneralsQueue.update({{"pos", 0}, {"name", TEXT("默認隊列")}});
    selectQueue = Settings::number("queue" + std::to_string(the<RoleState>().uinfo.uid));
}

std::vector<GeneralRecord*> Generals::getGeneralsByUcid(int cid) { return standingIn(cid, generalsInfo); }

std::vector<int> Generals::affiliation(int lord) const {
    std::vector<int> lieutenants;
    for (const auto& [gid, general] : generalsInfo)
        if (general.lord == lord) lieutenants.push_back(gid);
    return lieutenants;
}
