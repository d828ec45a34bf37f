#include <algorithm>

#include "game/store/formulas/recruiting.h"
#include "practice/Army.h"
#include "practice/Deeds.h"
#include "practice/Dice.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/logins.h"
#include "practice/rules/recruits.h"
#include "practice/rules/tutorial.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int firstOfStory = 11'000;  // from there on the story gives them

struct RecruitLogEntry {
    int type = 0;           // `Recruiting::withOrders` or `withGold`
    std::string gid, soul;  // new ones and those who were there already: "10001,10002"
    int64_t ts = 0;
    int heavy = 0;  // the quality of the one who was sure to come
    RECORD(type, gid, soul, ts, heavy)
};

// How a player recruits, and whom they got lately.
struct RecruitHall {
    int moneyTs = 0;  // recruits for gold
    int force = 0;    // the faction that they come from
    int64_t freeTime = 0;
    std::vector<RecruitLogEntry> log;
    RECORD(moneyTs, force, freeTime, log)
};

RecruitHall& hallOf(Player& me) {
    auto& hall = me.the<RecruitHall>();
    if (hall.force) return hall;
    hall.force = std::clamp(me.role().force, 1, 4);
    hall.freeTime = me.role().createTs + (needsTutorial(me) ? 0 : Recruiting::freeEvery(1));  // the first is a welcome
    me.the<Dice>().seed(me.uid, me.world.now());
    return hall;
}

int qualityOf(Dice& dice, bool forGold, bool sure) {
    const int luck = dice.roll(100);
    if (sure) return luck < 25 ? 4 : 3;
    if (forGold) return luck < 6 ? 4 : luck < 30 ? 3 : 2;
    return luck < 1 ? 4 : luck < 8 ? 3 : luck < 40 ? 2 : 1;
}

// The first recruit is always a new general: souls would be a poor greeting.
int draw(Player& me, int force, int quality, bool first) {
    constexpr int orange = 4;
    std::vector<int> all;
    for (const auto& [gid, row] : tables().cfg_general)
        if (row.force == force && row.quality == quality && gid < firstOfStory &&
            !(first && me.the<Army>().generals.find(gid)))
            all.push_back(gid);
    if (all.empty()) return draw(me, force, std::min(quality + 1, orange), false);
    return me.the<Dice>().any(all);
}

void note(std::string& gids, int gid) { gids += (gids.empty() ? "" : ",") + std::to_string(gid); }

Json receive(Player& me, int gid, RecruitLogEntry& entry) {
    auto card = recruitGeneral(me, gid);
    note(card.contains("general") ? entry.gid : entry.soul, gid);
    return card;
}

void remember(RecruitHall& hall, RecruitLogEntry entry) {
    constexpr int64_t week = 7 * 86'400;
    constexpr size_t most = 20;
    auto& log = hall.log;
    std::erase_if(log, [&](const auto& before) { return before.ts < entry.ts - week; });
    log.insert(log.begin(), std::move(entry));
    if (log.size() > most) log.resize(most);
}
}  // namespace

CALL(General, getRecruit, Player& me) {
    const auto& hall = hallOf(me);
    return {{"moneyTs", hall.moneyTs}, {"force", hall.force}, {"freeTime", hall.freeTime}};
}

// During an event its general may come.
CALL(General, recruit, Player& me, int kind, int count, int force, std::optional<int> event) {
    const auto* price = tables().cfg_recruit.find(kind);
    const bool isFree = kind == Recruiting::free;
    if (!price || force < 1 || force > 4 || (count != 1 && (count != 5 || isFree))) refuse("無法招募");
    auto& hall = hallOf(me);
    const int64_t now = me.world.now();
    if (isFree && hall.freeTime > now) refuse("免費招募時間未到");
    if (event && (kind != Recruiting::withGold || count != 1 || !favourOf(me).gid)) refuse("無法招募");
    const int cost = count == 5 ? price->five : price->cost;
    if (cost) pay(me, price->itemid, cost);
    if (isFree) hall.freeTime = now + Recruiting::freeEvery(me.role().office);

    const bool forGold = kind != Recruiting::withOrders;
    RecruitLogEntry entry{.type = forGold ? Recruiting::withGold : Recruiting::withOrders, .ts = now};
    auto& dice = me.the<Dice>();
    auto cards = Json::array();
    for (int i = 0; i < count; ++i) {
        const bool sure = forGold && Recruiting::untilSure(hall.moneyTs) == 1;
        const int quality = qualityOf(dice, forGold, sure);
        hall.moneyTs += forGold;
        if (sure) entry.heavy = quality;
        const int won = event ? woo(me) : 0;
        cards.push_back(receive(me, won ? won : draw(me, force, quality, hall.log.empty()), entry));
    }
    remember(hall, std::move(entry));
    did(me, Deed::recruits, count);
    Json reply = {{"generals", cards}, {"cost", cost}, {"costItem", price->itemid}};
    if (event) reply["activity"] = favourOf(me);
    return reply;
}

CALL(General, viewLog, Player& me) { return hallOf(me).log; }

// The first faction is open to everybody, the others after a week of logins.
CALL(General, changeForce, Player& me, int force) {
    constexpr int week = 7;
    if (force < 1 || force > 4) refuse("沒有這個勢力");
    if (force > 1 && loginDays(me) < week) refuse("登入滿7天後開放");
    hallOf(me).force = force;
    return {};
}
}  // namespace practice
