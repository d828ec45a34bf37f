#include "core/TimeUtils.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
struct Salary {
    int64_t fetchTs = 0;
    RECORD(fetchTs)
};

bool hasFetched(Player& me) { return me.the<Salary>().fetchTs >= TimeUtils::getTimeZone(me.world.now(), 3); }
}  // namespace

// An office brings tactics every day. Answers when today's were fetched, or null if they still can be.
CALL(Award, getOfficeAward, Player& me) { return hasFetched(me) ? Json(me.the<Salary>()) : Json(); }

CALL(Award, fetchOfficeAward, Player& me) {
    const auto* office = tables().cfg_office.find(me.role().office);
    if (!office || !office->tactic || hasFetched(me)) refuse("沒有可領取的獎勵");
    me.the<Salary>().fetchTs = me.world.now();
    return grant(me, {{Item::tacticPack, office->tactic}}).front();
}
}  // namespace practice
