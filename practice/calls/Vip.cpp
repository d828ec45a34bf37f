#include "game/store/formulas/memberships.h"
#include "practice/Belongings.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
CALL(Vip, getVipInfo, Player& me) { return me.the<Belongings>().cards; }

CALL(Vip, fetchVipAward, Player& me, int vipId) {
    auto* card = me.the<Belongings>().cards.find(vipId);
    if (!card || !runs(*card, me.world.now())) refuse("會員已到期");
    if (!rewardWaits(*card, me.world.now())) refuse("今日獎勵已領取");
    card->fetchTs = me.world.now();
    auto pairs = Json::array();
    for (const auto& reward : grant(me, tables().cfg_vip.find(vipId)->awards))
        pairs.push_back({reward.itemid, reward.amount});
    return pairs;
}

// A membership's reward waits anew every day.
EACH_SECOND(Vip, rewardsWaitAgain) {
    const auto today = gameDay(world.now());
    for (auto* player : everyPlayer(world)) {
        bool waits = false;
        for (auto& [vipId, card] : player->the<Belongings>().cards) {
            if (card.fetchTs <= 0 || card.fetchTs >= today) continue;
            card.fetchTs = 0;
            waits = true;
        }
        if (waits) player->push("Role@refreshVipFetch", Json());
    }
}
}  // namespace practice
