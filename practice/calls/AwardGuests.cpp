#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "game/store/records/tavern.h"
#include "practice/Dice.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/eventOffices.h"
#include "practice/rules/recruits.h"
#include "practice/tables.h"
#include "practice/trade.h"

// Generals who can be won by other ways than the recruits' hall.
namespace practice {
CALL(Award, getActivityGeneral, Player& me) {
    LimitedRecruit event;
    static_cast<Event&>(event) = limitedRecruit(me.world);
    if (me.role().office < eventOffices::limitedRecruit) event.open = 0;
    if (event.end(me.world.now())) event.info = favourOf(me);
    return event;
}

CALL(Award, refreshActivityGeneral, Player& me) {
    if (!hasAnother(me)) refuse("沒有可刷新的武將");
    pay(me, Item::money, prices::otherGeneral);
    chooseAnother(me);
    return favourOf(me);
}

// ---- The tavern

namespace {
struct Tavern {
    TavernGroup group;
    Dice dice;
    RECORD(group, dice)
};

Award drawPresent(Dice& dice) {
    const Award presents[] = {{Item::soul, 20}, {302, 1}, {301, 1}, {9, 1}, {Item::soul, 50}, {1003, 1}, {1004, 1}};
    return dice.any(presents);
}

// The tavern opens once a week, and closes when the last group has left.
int64_t opened(World& world) {
    constexpr int64_t week = 7 * 86'400;
    return world.now() / week * week;
}

Tavern& tavernOf(Player& me) {
    const int past = int((me.world.now() - opened(me.world)) / TavernGroup::stay);
    const auto came = opened(me.world) + past * TavernGroup::stay;
    auto& tavern = me.the<Tavern>();
    if (tavern.group.ts == came || past >= TavernGroup::last) return tavern;
    tavern.dice.seed(me.uid, came);
    tavern.group = {.gidID = past + 1, .ts = came};
    tavern.group.gids.resize(TavernGroup::guests);
    tavern.group.lover.resize(TavernGroup::guests);
    for (int i = 0; i < TavernGroup::guests; ++i) tavern.group.equip.push_back(drawPresent(tavern.dice));
    return tavern;
}

TavernRecord recordOf(Player& me) {
    TavernRecord record;
    record.open = 1;
    record.sts = opened(me.world);
    record.ets = record.sts + TavernGroup::last * TavernGroup::stay;
    record.info = tavernOf(me).group;
    return record;
}

// The group that a guest of it sits with; places count from 1.
TavernGroup& groupAt(Player& me, int place) {
    const auto record = recordOf(me);
    if (!record.end(me.world.now()) || record.info.hasRecruited()) refuse("武將已離開酒館");
    if (place < 1 || place > TavernGroup::guests) refuse("請選擇正確的武將");
    return tavernOf(me).group;
}
}  // namespace

CALL(Award, getActivityTavern, Player& me) { return recordOf(me); }

CALL(Award, activityTavernToast, Player& me, int place) {
    constexpr int steps[] = {2, 4, 4, 6, 6, 10};
    auto& group = groupAt(me, place);
    auto& favour = group.lover[size_t(place - 1)];
    auto& dice = me.the<Tavern>().dice;
    if (favour >= TavernGroup::most) refuse("好感度已滿");
    pay(me, Item::money, prices::toast);
    const int more = dice.any(steps);
    favour += more;
    auto& present = group.equip[size_t(place - 1)];
    const auto won = grant(me, {present}).front();
    present = drawPresent(dice);
    return {{"lover", favour}, {"add", more}, {"award", won}, {"equip", {present.itemid, present.amount}}};
}

CALL(Award, activityTavernBuy, Player& me, int place) {
    auto& group = groupAt(me, place);
    if (group.lover[size_t(place - 1)] < TavernGroup::most) refuse("好感度不足");
    ++group.gids[size_t(place - 1)];
    group.isOver = group.gidID == TavernGroup::last;
    return recruitGeneral(me, tables().cfg_activity_tavern.find(group.gidID)->gids[size_t(place - 1)]);
}
}  // namespace practice
