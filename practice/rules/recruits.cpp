#include "recruits.h"

#include <algorithm>

#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
Json recruitGeneral(Player& me, int gid) {
    const auto won = grant(me, {{gid, 1}}).front();
    if (!won.gid) return {{"general", *me.the<Army>().generals.find(gid)}};
    return {{"soul", {{"gid", gid}, {"num", won.amount}}}};
}

namespace {
struct Wooing {
    int64_t since = 0;
    Favour now;
    std::vector<int> left;  // those who can still be won
    RECORD(since, now, left)
};

// The orange ones of one faction at a time.
std::vector<int> guestsOf(int64_t time) {
    constexpr int orange = 4, factions = 4;
    constexpr size_t most = 4;
    const int force = int(time / 86'400 / 3 % factions) + 1;
    std::vector<int> guests;
    for (const auto& [gid, row] : tables().cfg_general)
        if (row.force == force && row.quality == orange && guests.size() < most) guests.push_back(gid);
    return guests;
}
}  // namespace

Event limitedRecruit(World& world) {
    constexpr int64_t day = 86'400, every = 3 * day;
    Event event;
    event.open = 1;
    event.sts = world.now() / every * every;
    event.ets = event.sts + day;
    return event;
}

Favour& favourOf(Player& me) {
    const auto event = limitedRecruit(me.world);
    if (!event.end(me.world.now())) refuse("活動已結束");
    auto& wooing = me.the<Wooing>();
    if (std::exchange(wooing.since, event.sts) == event.sts) return wooing.now;
    wooing.left = guestsOf(event.sts);
    wooing.now = {wooing.left.front(), 0};
    return wooing.now;
}

bool hasAnother(Player& me) {
    favourOf(me);
    return me.the<Wooing>().left.size() > 1;
}

void chooseAnother(Player& me) {
    const auto& left = me.the<Wooing>().left;
    auto& favour = favourOf(me);
    const auto now = std::ranges::find(left, favour.gid);
    favour = {left.empty() ? 0 : now == left.end() || now + 1 == left.end() ? left.front() : *(now + 1), 0};
}

int woo(Player& me) {
    constexpr int step = 10, reluctance = 400;
    auto& favour = favourOf(me);
    favour.loyalty += step;
    if (favour.loyalty < Favour::most && me.the<Dice>().roll(reluctance) >= favour.loyalty) return 0;
    const int won = favour.gid;
    std::erase(me.the<Wooing>().left, won);
    chooseAnother(me);
    return won;
}
}  // namespace practice
