#include "ToldBalances.h"

#include "UserData.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"

void ToldBalances::told(int itemid) { times[itemid] = the<TimeUtils>().getUnixTimeStamp(); }

bool ToldBalances::isFresh(int itemid) const {
    constexpr int64_t together = 3;  // seconds
    const auto last = times.find(itemid);
    return last != times.end() && the<TimeUtils>().getUnixTimeStamp() - last->second <= together;
}

void ToldBalances::counted(const Rewards& rewards) const {
    bool resources = false, items = false;
    for (const auto& reward : rewards)
        if (reward.amount && isFresh(reward.itemid))
            (isBagOrMainItem(reward.itemid) == ItemClass::resource ? resources : items) = true;
    if (resources) the<UserData>().syncUinfo();
    if (items)
        the<GameSocket>().send({"Role@getItems"}, [](const Json& all) {
            the<UserData>().initItems(all);
            tell(BelongingsChanged{});
        });
}
