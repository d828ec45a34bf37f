#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Wardrobe.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int everybodys = 4;  // the first ones

bool hasFigure(Player& me, int number) {
    return (number >= 1 && number <= everybodys) || hasLook(me.the<Wardrobe>().skins, number, me.world.now());
}

Json figure(Player& me, int number, int64_t end) {
    return {{"figure", number}, {"state", int(me.role().force == number)}, {"ets", end}, {"uid", me.uid}};
}
}  // namespace

CALL(MonarchFigure, getFigure, Player& me) {
    auto all = Json::array();
    for (int number = 1; number <= everybodys; ++number) all.push_back(figure(me, number, -1));
    for (const auto& [number, end] : me.the<Wardrobe>().skins)
        if (hasFigure(me, number)) all.push_back(figure(me, number, end));
    return all;
}

CALL(MonarchFigure, setFigure, Player& me, int number) {
    if (!hasFigure(me, number)) refuse("尚未擁有此形象");
    me.role().force = number;
    return {};
}

CALL(MonarchFigure, buyFigure, Player& me, int number) {
    const auto* kind = tables().cfg_monarch_figure.find(number);
    if (!kind) refuse("沒有這個形象");
    if (hasFigure(me, number)) refuse("已擁有此形象");
    pay(me, Item::lordToken, kind->need);
    me.the<Wardrobe>().skins[number] = -1;
    return {};
}
}  // namespace practice
