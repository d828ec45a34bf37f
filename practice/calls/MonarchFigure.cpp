#include "practice/Wardrobe.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
namespace {
Json figure(Player& me, int number, int64_t end) {
    return {{"figure", number}, {"state", me.role().force == number}, {"ets", end}, {"uid", me.uid}};
}
}  // namespace

CALL(MonarchFigure, getFigure, Player& me) {
    auto all = Json::array();
    for (int number = 1; number <= 4; ++number) all.push_back(figure(me, number, -1));
    for (const auto& [number, end] : me.the<Wardrobe>().skins)
        if (end < 0 || end > me.world.now()) all.push_back(figure(me, number, end));
    return all;
}

CALL(MonarchFigure, setFigure, Player& me, int number) {
    const auto& skins = me.the<Wardrobe>().skins;
    const auto skin = skins.find(number);
    const bool worn = skin != skins.end() && (skin->second < 0 || skin->second > me.world.now());
    if ((number < 1 || number > 4) && !worn) refuse("尚未擁有此形象");
    me.role().force = number;
    return {};
}
}  // namespace practice
