#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Wardrobe.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int everybodys = 1;

bool hasCities(Player& me, int look) {
    return look == everybodys || hasLook(me.the<Wardrobe>().cities, look, me.world.now());
}
}  // namespace

CALL(Outward, getOutward, Player& me) {
    auto& wardrobe = me.the<Wardrobe>();
    const int worn = hasCities(me, wardrobe.city) ? wardrobe.city : everybodys;
    auto all = Json::array({Json{{"outward", everybodys}, {"state", int(worn == everybodys)}, {"ets", -1}}});
    for (const auto& [look, end] : wardrobe.cities)
        if (hasCities(me, look)) all.push_back({{"outward", look}, {"state", int(worn == look)}, {"ets", end}});
    return all;
}

CALL(Outward, setOutward, Player& me, int look) {
    if (me.role().rid) refuse("城池外觀只能在休息區更換");
    if (!hasCities(me, look)) refuse("尚未擁有此外觀");
    me.the<Wardrobe>().city = look;
    return {};
}

CALL(Outward, exchangeOutward, Player& me, int look) {
    const auto* kind = tables().cfg_outward.find(look);
    if (!kind) refuse("沒有這個外觀");
    if (hasCities(me, look)) refuse("已擁有此外觀");
    pay(me, Item::cityToken, kind->need);
    me.the<Wardrobe>().cities[look] = -1;
    return {};
}
}  // namespace practice
