#pragma once
#include "game/entry/ViewLoadData.h"
#include "game/entry/ViewLogin.h"
#include "game/lobby/ViewContinue.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "game/store/config/ConfigData.h"
#include "practice/Contest.h"
#include "practice/RoomMap.h"
#include "practice/servers.h"
#include "tests/Player.h"

// A player of some office, about to enter the lobby. The emperor's contest is far away.
struct Guest : Player {
    explicit Guest(int office = 5) {
        logIn();
        me().role().office = office;
        contest().record = {1, now() + 90'000, now() + 91'000, now() + 92'000, 0};
    }

    practice::Contest& contest() { return server().world.the<practice::Contest>(); }
    int64_t now() { return server().world.now(); }

    void goToLobby() { the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby); }
    Guest& enterLobby() {
        reachLobby();
        settle();
        return *this;
    }
    Guest& chooseRoom() {
        tap("btn_read").waitFor("pnl_dif").frame();
        return *this;
    }
    Guest& turnToLastCard() {
        while (sees("btn_right")) tap("btn_right").wait(.5f);
        return *this;
    }
    std::string card() const {
        const auto picture = dynamic_cast<Image&>(widget("img_room")).picture();
        return picture.substr(picture.rfind('_') + 1);
    }
    // What both sides know of the player's belongings, as the server would send it.
    void compareAccounts() {
        const auto& user = the<UserData>();
        EXPECT_EQ(toJson(user.items), ask({"Role@getItems"}));
        EXPECT_EQ(toJson(user.TsItem), ask({"Role@getItemLimitTs"}));
        EXPECT_EQ(toJson(user.equips), ask({"Equip@getMyEquips"}));
        EXPECT_EQ(toJson(user.generalsInfo), ask({"General@getMyGenerals"}));
        auto role = ask({"Role@getInfo"});
        if (const auto& purse = me().the<practice::RoomPurse>(); me().role().rid)  // a room has its own stores
            role["coin"] = purse.coin, role["food"] = purse.food;
        for (const auto* resource : {"money", "ug", "coin", "food", "bow", "horse"})
            EXPECT_EQ(toJson(user.uinfo)[resource], role[resource]) << resource;
    }
    bool isLit(const std::string& widget) const { return sees(widget + "/img_tip"); }
};
