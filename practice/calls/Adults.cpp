#include "game/store/formulas/topUp.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/Minor.h"
#include "practice/rules/purchases.h"
#include "practice/tables.h"

namespace practice {
namespace {
// The limits are in yuan, or else in dollars.
int limitCurrency(int currency) { return currency == yuan ? yuan : dollars; }
}  // namespace

int countedThisMonth(Player& buyer) {
    constexpr int64_t month = 30 * 86'400;
    int sum = 0;
    for (const auto& purchase : creditedTo(buyer, buyer.world.now() - month))
        if (purchase.gold) sum += countedFor(limitCurrency(purchase.currency), purchase.cfgid);
    return sum;
}

bool exceedsLimit(Player& buyer, int currency, int package) {
    const auto* limit = tables().cfg_adults.find(limitCurrency(currency));
    return buyer.the<Minor>().type == Minor::minor && limit && limit->open &&
           countedThisMonth(buyer) + countedFor(limitCurrency(currency), package) > limit->fee;
}

CALL(Adults, getAdults, Player& me) { return {{"type", me.the<Minor>().type}, {"fee", countedThisMonth(me)}}; }

CALL(Adults, setAdults, Player& me, int type) {
    if (type != Minor::adult && type != Minor::minor) refuse("請選擇是否成年");
    me.the<Minor>().type = type;
    return {};
}
}  // namespace practice
