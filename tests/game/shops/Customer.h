#pragma once
#include "game/platform/PlatformLocal.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "practice/rules/purchases.h"
#include "tests/Guest.h"

// A player with money to spend, in the lobby.
struct Customer : Guest {
    explicit Customer(int office = 5) : Guest(office) {
        PlatformLocal::hasStore = true;
        me().role().money = 5000;
        me().role().ug = 500'000;
    }
    ~Customer() { PlatformLocal::hasStore = false; }

    int64_t gold() { return me().role().money; }
    int64_t shownGold() { return the<RoleState>().uinfo.money; }
    void comparePurses() {  // in a room copper and food are its own
        EXPECT_EQ(shownGold(), gold());
        EXPECT_EQ(the<RoleState>().uinfo.ug, me().role().ug);
        EXPECT_EQ(toJson(the<Bag>().items), ask({"Role@getItems"}));
    }
    size_t credited() { return practice::creditedTo(me()).size(); }
};
