#pragma once
#include "game/people/DlgFriends.h"
#include "game/store/Friends.h"
#include "practice/Letters.h"
#include "practice/Line.h"
#include "practice/rules/friends.h"
#include "tests/Guest.h"

inline void befriend(practice::Player& one, practice::Player& other) {
    practice::askForFriendship(one, other);
    practice::askForFriendship(other, one);
}

// What the server tells somebody else who is there.
struct Ear {
    explicit Ear(practice::Player& player) {
        player.line = std::make_shared<practice::Line>(nullptr, player.world, 1);
        player.line->caught = &heard;
    }
    bool hears(const std::string& push) { return contains(std::exchange(heard, {}), '"' + push + '"'); }
    std::string heard;
};

// A player in the lobby who knows people.
struct Social : Guest {
    explicit Social(int office = 5) : Guest(office) { enterLobby(); }

    practice::Player& friendCalled(const std::string& name) {
        auto& other = meet(name);
        as(other).ask({"Friend@apply", me().uid});
        as(me()).ask({"Friend@apply", other.uid});
        settle();
        return other;
    }

    Social& open() {
        tap("btn_friend").waitFor("btn_findFriend");
        settle().wait(.2f);
        return *this;
    }
    Social& order(const std::string& widget) {
        tap(widget);
        settle().wait(.2f);
        return *this;
    }
    bool lists(const std::string& name) const { return sees("scv_list/" + name); }
    bool tabIsLit(const std::string& tab) const { return sees(tab + "/img_tip"); }
};
