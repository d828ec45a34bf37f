#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/gameDay.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/prices.h"
#include "game/store/formulas/tactics.h"
#include "game/store/records/LordCard.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/Choices.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/dailyUses.h"
#include "practice/languages.h"
#include "practice/players.h"
#include "practice/rules/countries.h"
#include "practice/rules/production.h"
#include "practice/rules/purse.h"
#include "practice/rules/tutorial.h"
#include "practice/trade.h"

namespace practice {
namespace {
void checkName(World& world, const std::string& name) {
    constexpr int longest = 8;  // as the client's field takes
    if (name.empty() || utf8len(name) > longest) refuse("名字最多8個字");
    for (auto& [uid, other] : world.players)
        if (other.role().uname == name) refuse("名字已被使用");
}

// The day that the uses of items are counted for.
struct DayOfUses {
    int64_t day = 0;
    RECORD(day)
};
}  // namespace

CALL(Role, create, Player& me, std::string name, int, int force) {
    auto& role = me.role();
    if (role.uid) refuse("角色已存在");
    checkName(me.world, name);
    role.uid = role.camp = me.uid;
    role.uname = name;
    role.force = force;
    role.level = 1;
    role.createTs = me.world.now();
    role.money = 1000;
    role.ug = role.coin = role.food = 10'000;
    endow(me);
    return {{"role", role}};
}

CALL(Role, getInfo, Player& me) { return me.role(); }

CALL(Role, getRoleName, Player& me, int64_t uid) { return {{"uname", me.world.player(uid).role().uname}}; }

CALL(Role, resetName, Player& me, std::string name) {
    checkName(me.world, name);
    pay(me, Item::money, prices::newName);
    me.role().uname = name;
    return {};
}

// What anybody may see of a lord. A rival gets as many past matches as his level needs, and speaks the language of
// whoever asks. His first victory would have brought him the office that opens the lobby.
CALL(Role, check, Player& me, int64_t uid) {
    auto& lord = me.world.player(uid);
    auto card = from<LordCard>(lord.role());
    if (const auto* realm = realmOf(lord)) card.country = realm->country;
    card.lang = languageOf(isRival(uid) ? me : lord);
    if (isRival(uid)) card.gameTimes += 2 * card.level;
    if (isRival(uid) && card.office >= offices::lobby) card.winTimes += card.level / 3;
    return card;
}

// How far the tutorial has led the player.
CALL(Role, guide, Player& me, int step) {
    constexpr int last = 17;
    if (step < 0 || step > last) refuse("目前無法這麼做");
    endGuides(me, step);
    return {};
}

CALL(Role, getOutput, Player& me) {
    const auto& purse = me.the<RoomPurse>();
    return {{"coin", purse.coin}, {"food", purse.food}};
}

// What all his cities yield in an hour.
CALL(Role, getSpeed, Player& me) {
    auto& room = roomOf(me);
    double coin = 0, food = 0;
    for (const auto& [cid, city] : room.the<RoomMap>().cities) {
        if (!garrisonOf(room, cid, me.uid)) continue;
        const auto made = yieldOf(room, *room.the<RoomMap>().roles.find(me.uid), city);
        coin += made.coin;
        food += made.food;
    }
    return {{"coinSpeed", int64_t(coin)}, {"foodSpeed", int64_t(food)}};
}

CALL(Role, addCoin, Player& me, int payment, int cards) {
    payTactic(me, ConfigTactics::CYGG, payment, cards);
    me.the<RoomPurse>().coin += tactics::inACard * cards;
    return Json::array({RewardRecord{.itemid = Item::coin, .amount = tactics::inACard * cards}});
}

CALL(Role, addFood, Player& me, int payment, int cards) {
    payTactic(me, ConfigTactics::WGFD, payment, cards);
    me.the<RoomPurse>().food += tactics::inACard * cards;
    tellPurse(me);
    return {};
}

CALL(Role, getItems, Player& me) { return me.the<Belongings>().items; }
CALL(Role, getItemLimitTs, Player& me) { return me.the<Belongings>().timed; }
CALL(Role, getItemUse, Player& me) { return me.the<Belongings>().used; }

EACH_SECOND(Role, usesCountAnew) {
    const auto today = gameDay(world.now());
    if (std::exchange(world.the<DayOfUses>().day, today) == today) return;
    for (auto* player : everyPlayer(world)) countUsesAnew(*player);
}

CALL(Role, setPush, Player& me, int push) {
    me.the<Choices>().push = push;
    return {};
}

// One of the four looks that everybody has.
CALL(Role, resetForce, Player& me, int figure, int /*kind*/) {
    if (figure < 1 || figure > 4) refuse("沒有這個形象");
    if (figure == me.role().force) refuse("您已是這副模樣");
    pay(me, Item::lookPill, 1);
    me.role().force = figure;
    return {};
}
}  // namespace practice
