#include "Generals.h"

#include "RoleState.h"
#include "core/text.h"
#include "engine/Settings.h"
#include "formulas/cityPlaces.h"
#include "records/QueueRecord.h"
#include "records/generals.h"
#include "records/lords.h"

Generals::Generals() : generalsInfo(held.make<GeneralTable>()), allGeneralsQueue(held.make<QueueTable>()) {}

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
