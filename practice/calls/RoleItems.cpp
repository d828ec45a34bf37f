#include <algorithm>

#include "game/store/formulas/shards.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/call.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/chat.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
const CfgItem& kindOf(int itemid) {
    const auto* item = tables().cfg_item.find(itemid);
    if (!item) refuse("沒有這個道具");
    return *item;
}

int anyTactic(Player& me) {
    constexpr int first = 101, kinds = 8;
    return first + me.the<Dice>().roll(kinds);
}

template <class Rows>
int anyOfQuality(Player& me, const Rows& rows, int quality) {
    std::vector<int> ids;
    for (const auto& [id, row] : rows)
        if (row.quality == quality) ids.push_back(id);
    return me.the<Dice>().any(ids);
}

Award openMeritBox(Player& me) {
    const Award all[] = {{anyTactic(me), 1}, {Item::soul, 30}, {Item::ug, 1000}};
    return me.the<Dice>().any(all);
}

Award open(Player& me, const CfgItem& item) {
    enum { purplePiece = 4, orangePiece, orangeGeneral = 4 };
    switch (item.id) {
        case Item::meritBox:
            return openMeritBox(me);
        case Item::tacticPack:
            return {anyTactic(me), 1};
        case Item::invitation:
            return {anyOfQuality(me, tables().cfg_general, orangeGeneral), 1};
        case Item::orangeBox:
            return {anyOfQuality(me, tables().cfg_equip, orangePiece), 1};
        case Item::purpleBox:
            return {anyOfQuality(me, tables().cfg_equip, purplePiece), 1};
        default:
            if (!item.itemnum) refuse("該道具無法使用");
            return {Item::ug, item.itemnum};
    }
}

void add(Awards& all, const Award& award) {
    const auto same = std::ranges::find(all, award.itemid, &Award::itemid);
    if (same == all.end())
        all.push_back(award);
    else
        same->amount += award.amount;
}

// Finishes the longest work in the player's room: the client's bag doesn't know the works, and can't choose one.
std::vector<RewardRecord> hasten(Player& me, int card) {
    const int cid = cityOfLongestWork(me);
    const auto* hall = longestHallWork(me);
    if (card == Item::buildingCard ? !cid : !hall) refuse("沒有正在升級的建築");
    pay(me, card, 1);
    card == Item::buildingCard ? void(finishWorksIn(roomOf(me), cid)) : finishHall(roomOf(me), *hall);
    return {};
}

std::vector<RewardRecord> beatDrums(Player& me) {
    auto& cheered = me.the<Army>().cheered;
    if (cheered) refuse("全軍已經士氣高昂");
    pay(me, Item::moraleCard, 1);
    cheered = true;
    return {};
}
}  // namespace

CALL(Role, useItem, Player& me, int itemid, std::optional<int> count) {
    const auto& item = kindOf(itemid);
    const int used = count.value_or(1);
    if (used < 1 || (used > 1 && !item.keyuse)) refuse("請您輸入正確的使用物品個數");
    if (itemid == Item::buildingCard || itemid == Item::hallCard) return hasten(me, itemid);
    if (itemid == Item::moraleCard) return beatDrums(me);
    Awards all{open(me, item)};  // refuses what can't be opened
    pay(me, itemid, used);
    for (int i = 1; i < used; ++i) add(all, open(me, item));
    return grant(me, all);
}

// As many as the pieces are enough for. The client takes nothing off by itself here.
CALL(Role, itemSynthetic, Player& me, int shard, int whole, int amount) {
    const auto* recipe = shards::recipeOf(shard);
    if (!recipe || recipe->whole != whole) refuse("該道具無法使用");
    const int made = amount / recipe->pieces, spent = made * recipe->pieces;
    if (made < 1) refuse(kindOf(shard).name + "不足");
    pay(me, shard, spent);
    auto answer = grant(me, {{whole, made}});
    answer.insert(answer.begin(), {.itemid = shard, .amount = -spent});
    return answer;
}

// How the player's words look in the chat from now on.
CALL(Role, useFrame, Player& me, int itemid) {
    constexpr int first = 901, last = 905;  // for the others nothing is drawn yet
    if (itemid < first || itemid > last) refuse("該道具無法使用");
    pay(me, itemid, 1);
    const int frame = me.the<ChatDress>().frame = itemid - first + 1;
    me.the<WonBubbles>().frames.push_back(frame);
    return {};
}

CALL(Role, useOfficeGift, Player& me, int itemid) {
    const auto& pack = kindOf(itemid);
    if (!pack.cost || pack.awards.empty()) refuse("該道具無法使用");
    if (me.role().money < pack.cost) refuse("元寶不足");
    pay(me, itemid, 1);
    pay(me, Item::money, pack.cost);
    return grant(me, pack.awards);
}
}  // namespace practice
