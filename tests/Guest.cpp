#include "Guest.h"

#include "engine/Image.h"
#include "game/entry/ViewLoadData.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "practice/Contest.h"
#include "practice/RoomPurse.h"

Guest::Guest(int office) {
    logIn();
    me().role().office = office;
    contest().record = {1, now() + 90'000, now() + 91'000, now() + 92'000, 0};
}

practice::Contest& Guest::contest() { return server().world.the<practice::Contest>(); }

void Guest::goToLobby() { the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby); }

Guest& Guest::enterLobby() {
    reachLobby();
    settle();
    return *this;
}

Guest& Guest::chooseRoom() {
    tap("btn_read").waitFor("pnl_dif").frame();
    return *this;
}

Guest& Guest::turnToLastCard() {
    while (sees("btn_right")) tap("btn_right").wait(.5f);
    return *this;
}

std::string Guest::card() const {
    const auto picture = dynamic_cast<Image&>(widget("img_room")).picture();
    return picture.substr(picture.rfind('_') + 1);
}

void Guest::compareAccounts() {
    const auto& bag = the<Bag>();
    EXPECT_EQ(toJson(bag.items), ask({"Role@getItems"}));
    EXPECT_EQ(toJson(bag.TsItem), ask({"Role@getItemLimitTs"}));
    EXPECT_EQ(toJson(bag.equips), ask({"Equip@getMyEquips"}));
    EXPECT_EQ(toJson(the<Generals>().generalsInfo), ask({"General@getMyGenerals"}));
    auto role = ask({"Role@getInfo"});
    if (const auto& purse = me().the<practice::RoomPurse>(); me().role().rid)  // a room has its own stores
        role["coin"] = purse.coin, role["food"] = purse.food;
    for (const auto* resource : {"money", "ug", "coin", "food", "bow", "horse"})
        EXPECT_EQ(toJson(the<RoleState>().uinfo)[resource], role[resource]) << resource;
}
