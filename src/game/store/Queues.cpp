#include "Queues.h"

#include "OfPlayer.h"
#include "RoleState.h"
#include "core/text.h"
#include "engine/Settings.h"

static const OfPlayer<Queues> ofPlayer;

void Queues::initAllQueue(const Json& reply) {
    read(reply, allGeneralsQueue);
    allGeneralsQueue.update({{"pos", 0}, {"name", TEXT("默認隊列")}});
    selectQueue = Settings::number("queue" + std::to_string(the<RoleState>().uinfo.uid));
}
