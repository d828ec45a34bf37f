#include "practice/Belongings.h"
#include "practice/Choices.h"
#include "practice/RoomMap.h"
#include "practice/call.h"

namespace practice {
constexpr int longestName = 8;  // as the client's field takes

CALL(Role, create, Player& me, std::string name, int, int force) {
    auto& role = me.role();
    if (role.uid) refuse("角色已存在");
    if (name.empty() || utf8len(name) > longestName) refuse("名字最多8個字");
    for (auto& [uid, other] : me.world.players)
        if (other.role().uname == name) refuse("名字已被使用");
    role.uid = role.camp = me.uid;
    role.uname = name;
    role.force = force;
    role.level = 1;
    role.createTs = me.world.now();
    role.money = 1000;
    role.ug = role.coin = role.food = 10'000;
    endow(me);
    return {{"role", role}};
}

CALL(Role, getInfo, Player& me) { return me.role(); }

CALL(Role, getOutput, Player& me) {
    const auto& purse = me.the<RoomPurse>();
    return {{"coin", purse.coin}, {"food", purse.food}};
}

CALL(Role, getItems, Player& me) { return me.the<Belongings>().items; }
CALL(Role, getItemLimitTs, Player& me) { return me.the<Belongings>().timed; }
CALL(Role, getItemUse, Player& me) { return me.the<Belongings>().used; }

CALL(Role, getOfficeGift, Player&) { return Json::array(); }  // fetched ones

CALL(Role, setPush, Player& me, int push) {
    me.the<Choices>().push = push;
    return {};
}
}  // namespace practice
