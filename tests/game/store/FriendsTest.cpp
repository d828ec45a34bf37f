#include "game/store/Friends.h"
#include "game/store/RoleState.h"

#include "game/connection/push.h"
#include "tests/GameTest.h"

using FriendsTest = GameTest;

// Whatever comes while the dialog is closed is there when it opens.
TEST_F(FriendsTest, TheListsFollowThePushes) {
    constexpr int64_t me = 1, other = 2;
    the<RoleState>().uinfo.uid = me;
    const auto pair = [=](int state) {
        return Json{{"uid", other}, {"taruid", me}, {"uname", "安"}, {"state", state}};
    };
    struct {
        const char* push;
        Json data;
        int friends, recent;
        bool news;
    } const table[] = {
        {"Role@friend", pair(FriendRecord::asked), 0, 1, true},
        {"Role@delFriend", pair(FriendRecord::asked), 0, 0, false},
        {"Role@friend", pair(FriendRecord::asked), 0, 1, true},
        {"Role@friend", pair(FriendRecord::refused), 0, 0, false},
        {"Chat@friendChat", {{"msg", "你好"}, {"uid", other}, {"fuser", {{"uid", other}}}}, 0, 1, true},
        {"Role@friend", pair(FriendRecord::friends), 1, 1, true},
        {"Role@friendOnline", {{"taruid", other}, {"online", 0}}, 1, 1, false},
        {"Role@delFriend", pair(FriendRecord::asked), 0, 1, false},
        {"Role@mail", {}, 0, 1, true},
        {"Role@delFriend", pair(FriendRecord::asked), 0, 1, false},  // told twice
        {"Role@friend", pair(FriendRecord::friends), 1, 1, true},
        {"Friend@friendChallenge", true, 1, 1, true},
    };
    auto& known = the<Friends>();
    for (const auto& [push, data, friends, recent, news] : table) {
        known.hasNews = false;
        handlePush(push, data);
        EXPECT_EQ(known.FriendList.size(), friends) << push << data;
        EXPECT_EQ(known.RecentList.size(), recent) << push << data;
        EXPECT_EQ(known.hasNews, news) << push << data;
    }
}

// Pushes may come late or twice.
TEST_F(FriendsTest, OnlyANewAgreementBringsAFormerFriendBack) {
    constexpr int64_t me = 1, other = 2;
    the<RoleState>().uinfo.uid = me;
    auto& known = the<Friends>();
    const Json agreed = {{"uid", me}, {"taruid", other}, {"state", FriendRecord::friends}};
    handlePush("Role@friend", agreed);
    known.part(other);
    handlePush("Role@friend", agreed);
    EXPECT_FALSE(known.isFriend(other));
    known.applied({.taruid = other}, {{"state", FriendRecord::asked}});
    handlePush("Role@friend", agreed);
    EXPECT_TRUE(known.isFriend(other));
}

TEST_F(FriendsTest, WhatThePlayerHasWrittenNamesNobodyElse) {
    constexpr int64_t me = 1, gone = 2;
    the<RoleState>().uinfo.uid = me;
    ChatMessage message{.msg = "在嗎", .uid = me};
    message.fuser = {.uid = gone, .uname = "安"};
    the<Friends>().addFriendChatInfo(message);
    message.fuser.uid = me;
    message.uid = gone;
    the<Friends>().addFriendChatInfo(message);
    EXPECT_TRUE(the<Friends>().RecentList.empty());
}

// Five seconds apart when he writes it may be four when the server gets it.
TEST_F(FriendsTest, ARepeatedMessageIsKeptEachTime) {
    the<RoleState>().uinfo.uid = 1;
    auto& known = the<Friends>();
    known.historyChat = {2};
    for (const int64_t ts : {100, 100, 104})
        handlePush("Chat@friendChat", {{"msg", "在嗎"}, {"ts", ts}, {"uid", 2}, {"fuser", {{"uid", 2}}}});
    EXPECT_EQ(known.conversation(2).size(), 2);
}

TEST_F(FriendsTest, AReadConversationIsNoNewsAnyMore) {
    the<RoleState>().uinfo.uid = 1;
    auto& known = the<Friends>();
    const auto write = [](int64_t uid) {
        handlePush("Chat@friendChat", {{"msg", "你好"}, {"uid", uid}, {"fuser", {{"uid", uid}}}});
    };
    write(2);
    known.lookAtRecent();
    write(3);
    known.lookAt(3);
    EXPECT_FALSE(known.newChat()) << "the other one stands in a list that he has seen";
    EXPECT_TRUE(known.RecentChatList.contains(2));
}
