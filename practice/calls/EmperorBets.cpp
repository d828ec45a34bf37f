#include <algorithm>

#include "game/store/formulas/offices.h"
#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/call.h"
#include "practice/rules/bets.h"
#include "practice/rules/contest.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
bool stands(const RoomMap& map, int64_t camp) {
    const auto* record = map.camps.find(camp);
    return record && !record->state;
}
}  // namespace

CALL(Emperor, getQuizList, Player& me) {
    const auto& map = battleOf(me.world).the<RoomMap>();
    std::vector<QuizCampRecord> lords;
    for (const auto& [camp, record] : map.camps) {
        const auto* lord = contestNow(me.world).lords.find(camp);
        lords.push_back({camp, record.uname, lord ? lord->force : 1, record.state});
    }
    return lords;
}

CALL(Emperor, getMyQuiz, Player& me) {
    std::vector<QuizRecord> mine;
    const auto& bets = me.world.the<Contest>().bets;
    if (const auto own = bets.find(me.uid); own != bets.end())
        for (const auto& bet : own->second) mine.push_back(bet.record);
    return mine;
}

// One bet at a time. The client takes off the price by itself.
CALL(Emperor, quiz, Player& me, int tier, std::vector<int64_t> camps) {
    auto& room = battleOf(me.world);
    const auto& map = room.the<RoomMap>();
    const auto* rules = tables().cfg_emperor_quiz.find(tier);
    if (me.role().office < offices::watching) refuse("官職到達縣長才能競猜");
    if (me.role().rid == room.rid) refuse("您正在皇帝爭奪戰中征戰，無法競猜");
    const auto standing = std::ranges::count_if(map.camps, [](const auto& entry) { return !entry.second.state; });
    if (size_t(standing) < fewestToBet) refuse("剩餘主公數量過少，競猜已截止");

    auto sorted = camps;
    std::ranges::sort(sorted);
    const bool twice = std::ranges::adjacent_find(sorted) != sorted.end();
    const bool known = std::ranges::all_of(camps, [&map](int64_t camp) { return stands(map, camp); });
    if (!rules || std::ssize(camps) != tier + 1 || twice) refuse("目前無法這麼做");
    if (!known) refuse("您選的主公已經出局，請重新選擇");

    auto& bets = me.world.the<Contest>().bets;
    if (const auto own = bets.find(me.uid); own != bets.end() && !own->second.back().record.state)
        refuse("上一次競猜還沒有結果");
    pay(me, rules->cost.itemid, rules->cost.amount);
    bets[me.uid].push_back({{.id = me.world.newId(), .cfgid = tier, .camp = camps}, int(fallenCamps(room).size())});
    return {};
}
}  // namespace practice
