#include "Social.h"
#include "game/people/DlgFriendFind.h"
#include "game/people/DlgPlayerInfo.h"
#include "game/scene/SceneMain.h"
#include "game/store/Challenges.h"
#include "game/store/Letters.h"
#include "practice/Delivery.h"

TEST(FriendsDialog, TwoPlayersFindEachOtherWriteAndPart) {
    Social player;
    auto& other = player.meet("趙雲");
    player.open().tap("btn_findFriend").waitFor("btn_find");
    player.tap("tfd_name").type("趙雲");
    player.order("btn_find");
    player.order("scv_player/btn_add").waitFor("好友申請已發送");
    the<DlgFriendFind>().onClose();
    player.frame();
    EXPECT_TRUE(player.lists("陌生人"));

    player.as(other).ask({"Friend@apply", player.me().uid});
    player.settle().wait(.2f);
    EXPECT_TRUE(player.lists("好友"));

    player.tap("text_send").type("一起出征？");
    player.order("btn_send");
    EXPECT_TRUE(player.sees("一起出征？"));
    const auto heard = player.as(other).ask({"Chat@getFriendMsg", player.me().uid, 1});
    EXPECT_EQ(heard["msg"][0]["msg"], "一起出征？");
    player.as(other).ask({"Chat@friendChat", player.me().uid, "走！"});
    player.settle().frame();
    EXPECT_TRUE(player.sees("走！"));

    player.as(other).ask({"Friend@delFriend", player.me().uid});
    player.settle().wait(.2f);
    EXPECT_TRUE(player.lists("陌生人")) << "whom he has written with stays among those of late";
    player.tap("btn_friend").frame();
    EXPECT_FALSE(player.lists("趙雲"));
}

TEST(FriendsDialog, RequestsAreAnsweredAndBarredPlayersAreSilent) {
    Social player;
    auto &zhao = player.meet("趙雲"), &lu = player.meet("呂布");
    player.open();
    player.as(zhao).ask({"Friend@apply", player.me().uid});
    player.settle().wait(.2f);
    player.tap("scv_list/趙雲").waitFor("btn_agree");
    player.order("btn_agree").waitFor("添加好友成功");
    EXPECT_FALSE(player.sees("btn_agree"));
    EXPECT_TRUE(practice::has(zhao.the<practice::Befriended>().pairs, player.me().uid));

    player.as(lu).ask({"Friend@apply", player.me().uid});
    player.settle().wait(.2f);
    player.tap("scv_list/呂布").waitFor("btn_refused");
    player.order("btn_refused");
    EXPECT_FALSE(player.lists("呂布"));

    player.tap("scv_list/btn_add").waitFor("btn_addFriend").tap("btn_addFriend").waitFor("btn_addBlack");
    player.tap("btn_addBlack").waitFor("確定將趙雲拉入到黑名單？");
    player.order("btn_yes");
    EXPECT_FALSE(the<SceneMain>().findDialog<DlgPlayerInfo>());
    EXPECT_FALSE(player.lists("趙雲"));
    player.as(zhao).ask({"Chat@friendChat", player.me().uid, "喂！"});
    player.settle();
    EXPECT_FALSE(player.lists("趙雲"));
    the<Friends>().initBlack(player.ask({"Friend@getBlackList"}));  // as at the next login
    player.tap("btn_black").frame();
    EXPECT_TRUE(player.lists("趙雲"));
    EXPECT_FALSE(dynamic_cast<Image&>(player.widget("scv_list/img_role")).picture().ends_with("_1.png")) << "it's grey";
    player.order("scv_list/btn_add");
    EXPECT_FALSE(player.lists("趙雲"));
}

// Each push, whatever the dialog is doing.
TEST(FriendsDialog, NewsLightTheButtonOrTheTabs) {
    enum State { neverBuilt, open, hidden, closed };
    struct Case {
        const char* push;
        int state;  // of the friendship
        bool lightsButton;
        const char* tab;
        const char* listedAs;  // among those of late
    };
    const Case cases[] = {{"Role@friend", FriendRecord::asked, true, "btn_recently", "陌生人"},
                          {"Role@friend", FriendRecord::friends, true, "btn_recently", "好友"},
                          {"Role@friendOnline", 0, false, "", "好友"},
                          {"Role@delFriend", FriendRecord::asked, false, "", "陌生人"},
                          {"Chat@friendChat", 0, true, "btn_recently", "陌生人"},
                          {"Role@friend", FriendRecord::refused, false, "", ""},
                          {"Friend@friendChallenge", 0, true, "btn_mail", ""},
                          {"Role@mail", 0, true, "btn_mail", ""},
                          {"Role@newMail", 0, true, "btn_mail", ""}};
    Social player;
    const auto other = player.meet("趙雲").uid;
    auto& known = the<Friends>();
    auto& letters = player.me().the<practice::Letters>().all;
    for (const auto state : {neverBuilt, open, hidden, closed}) {
        if (state == open) player.open().tap("btn_black").frame();
        if (state == closed) player.tap("btn_close").frame();
        for (const auto& [push, friendship, lightsButton, tab, listedAs] : cases) {
            const auto what = std::string(push) + " " + std::to_string(friendship) + " in " + std::to_string(state);
            letters = {};
            known.lookAt(other);
            the<Challenges>().hasChallenge = false;
            the<Letters>().fetch();
            known.hasNews = true;
            known.look();
            player.settle();
            if (contains(push, "ail")) letters.add({.mid = 1, .title = "信"});
            const auto back = state == hidden ? the<DlgFriends>().giveWay() : Act();
            player.me().push(push, {{"uid", other},
                                    {"taruid", contains(push, "Online") ? other : player.me().uid},
                                    {"uname", "趙雲"},
                                    {"state", friendship},
                                    {"msg", what},
                                    {"fuser", {{"uid", other}, {"uname", "趙雲"}}}});
            player.settle().frame();
            const bool isOpen = state == open || state == hidden;
            EXPECT_EQ(player.isLit("btn_friend"), lightsButton && !isOpen) << what;
            if (back) back();
            player.frame();
            if (!isOpen) continue;
            for (const auto* dot : {"btn_recently", "btn_mail"})
                if (player.tabIsLit(dot) != (std::string(dot) == tab)) ADD_FAILURE() << dot << " at " << what;
            player.tap("btn_recently").frame();
            EXPECT_EQ(player.lists("趙雲"), *listedAs != 0) << what;
            EXPECT_TRUE(!*listedAs || player.lists(listedAs)) << what;
            player.tap("btn_black").frame();
        }
    }
}

TEST(FriendsDialog, WhatOneDoesTheOtherSeesAtOnce) {
    Social player;
    auto& zhao = player.meet("趙雲");
    Ear his(zhao);
    const auto me = player.me().uid;
    player.open();
    player.as(zhao).ask({"Friend@apply", me});
    player.settle().wait(.2f);
    player.tap("scv_list/趙雲").waitFor("btn_agree");
    player.order("btn_agree");
    EXPECT_TRUE(his.hears("Role@friend"));
    player.tap("text_send").type("你好");
    player.order("btn_send");
    EXPECT_TRUE(his.hears("Chat@friendChat"));
    player.tap("btn_friend").tap("scv_list/btn_add").waitFor("btn_del").tap("btn_del").waitFor("刪除好友");
    player.order("btn_yes");
    EXPECT_FALSE(player.lists("趙雲"));
    EXPECT_TRUE(his.hears("Role@delFriend"));

    player.as(zhao).ask({"Friend@apply", me});
    player.settle().wait(.2f);
    player.tap("btn_recently").frame();
    player.tap("scv_list/btn_add").waitFor("btn_delChat").tap("btn_delChat").waitFor("刪除最近聊天");
    player.order("btn_yes");
    EXPECT_TRUE(his.hears("Role@friend")) << "he was refused";
    EXPECT_FALSE(player.lists("趙雲"));

    player.as(zhao).ask({"Friend@apply", me});
    player.settle().wait(.2f);
    player.order("btn_agree");
    player.as(zhao).ask({"Friend@black", me});
    player.settle().wait(.2f);
    EXPECT_TRUE(player.lists("陌生人"));
    player.wait(5).tap("text_send").type("喂");
    player.order("btn_send").waitFor("對方不接受您的訊息");
    EXPECT_EQ(player.read("text_send"), "喂");
}

TEST(FriendsDialog, ADraftGoesToTheFriendItWasTypedFor) {
    Social player;
    auto &zhao = player.friendCalled("趙雲"), &lu = player.meet("呂布");
    player.open().tap("text_send").wait(.6f);
    EXPECT_FALSE(player.sees("img_paste")) << "the finger had left";
    player.hold("text_send", .6f).tap("text_send").type("只給你看");
    EXPECT_TRUE(player.sees("img_paste"));
    player.as(lu).ask({"Friend@apply", player.me().uid});
    player.settle().wait(.2f);
    player.tap("scv_list/呂布").frame();
    EXPECT_EQ(player.read("text_send"), "");
    player.tap("text_send").type("你是誰").tap("scv_list/btn_add").waitFor("btn_delChat");
    player.as(lu).ask({"Friend@delFriend", player.me().uid});
    player.settle().wait(.2f);
    EXPECT_FALSE(player.sees("btn_delChat")) << "it was he who was to go";
    EXPECT_EQ(player.read("text_send"), "只給你看");
    player.order("btn_send");
    EXPECT_EQ(player.as(zhao).ask({"Chat@getFriendMsg", player.me().uid, 1})["msg"].size(), 1);
}

TEST(FriendsDialog, TheChosenFriendStaysInSightAndAFormerOneHearsNothing) {
    Social player;
    auto& zhao = player.friendCalled("趙雲");
    player.open();
    for (int i = 0; i < 8; ++i) player.as(player.meet("客" + std::to_string(i))).ask({"Friend@apply", player.me().uid});
    player.settle().wait(.2f);
    EXPECT_TRUE(player.lists("趙雲")) << "he is still the one who is written to";

    player.tap("btn_friend").frame();
    player.tap("scv_list/趙雲").tap("text_send").type("出征嗎").frame();
    TextField::focus->compose("？");
    player.as(zhao).ask({"Friend@delFriend", player.me().uid});
    player.settle();
    for (const auto& [uid, known] : std::map(the<Friends>().FriendList)) the<Friends>().part(uid);
    player.settle().wait(.2f);
    EXPECT_EQ(player.read("text_send"), "");
    player.tap("text_send").type("誰在？").tap("btn_send");
    EXPECT_TRUE(player.sees("請選擇正確的好友，才能發起聊天"));
    player.tap("btn_recently").frame();
    for (int i = 0; i < 3; ++i) player.drag("scv_list", {0, 300}).wait(1);  // open requests stand first
    player.tap("scv_list/趙雲").frame();
    EXPECT_EQ(player.read("text_send"), "出征嗎？");
}

TEST(FriendsDialog, AnAnswerStaysInItsOwnChannel) {
    Social player;
    practice::write(player.me(), "薄禮", "請收下", {{1, 50}});
    player.friendCalled("趙雲");
    player.open().order("btn_mail");
    player.server().world.the<practice::Delivery>() = {.answersLate = .5};
    const auto get = player.aim("btn_get"), recently = player.aim("btn_recently");
    player.press(get).press(recently, 1).frame().release().release(1).wait(1);
    player.settle().frame();
    EXPECT_TRUE(player.lists("趙雲"));
    EXPECT_FALSE(player.sees("薄禮"));
}

TEST(FriendsDialog, AMessageIsShownOnceHoweverItComes) {
    Social player;
    auto& zhao = player.friendCalled("趙雲");
    player.server().world.the<practice::Delivery>() = {.answersLate = 1, .twice = true};
    player.tap("btn_friend").waitFor("scv_list/趙雲");
    player.as(zhao).ask({"Chat@friendChat", player.me().uid, "在嗎？"});
    player.wait(3);
    player.settle();
    EXPECT_EQ(the<Friends>().conversation(zhao.uid).size(), 1);
    player.server().refuseOnce("Chat@friendChat");
    player.tap("text_send").type("在").tap("btn_send").wait(3);
    EXPECT_EQ(player.read("text_send"), "在") << "the server didn't take it";
}

TEST(FriendsDialog, ABarredLordIsNotHeardButCanBeWrittenTo) {
    Social player;
    const auto zhao = player.meet("趙雲").uid, me = player.me().uid;
    the<Friends>().fetchHistory(zhao);
    player.settle();
    the<Friends>().delayBlack({.uid = me, .taruid = zhao}, true);
    for (const auto speaker : {zhao, me})
        the<Friends>().addFriendChatInfo({.msg = "喂", .uid = speaker, .fuser = {.uid = zhao}});
    const auto said = the<Friends>().conversation(zhao);
    ASSERT_EQ(said.size(), 1);
    EXPECT_EQ(said.front().uid, me);
}

TEST(FriendsDialog, AConversationWithoutAnAnswerIsAskedForAgain) {
    for (const bool isLost : {false, true}) {
        Social player;
        auto& zhao = player.friendCalled("趙雲");
        player.as(zhao).ask({"Chat@friendChat", player.me().uid, "在嗎？"});
        isLost ? player.server().loseOnce("Chat@getFriendMsg") : player.server().refuseOnce("Chat@getFriendMsg");
        player.tap("btn_friend").waitFor("scv_list/趙雲").wait(1);
        if (isLost) player.waitFor("btn_no", 15).tap("btn_no").frame();  // he waits on
        player.tap("scv_list/趙雲").waitFor("在嗎？");
    }
}

TEST(FriendsDialog, AgreeingBeforeTheAnswerMakesAFriend) {
    Social player;
    auto& zhao = player.meet("趙雲");
    player.open().tap("btn_findFriend").waitFor("btn_find");
    player.tap("tfd_name").type("趙雲");
    player.order("btn_find");
    player.server().world.the<practice::Delivery>() = {.answersLate = .5};
    player.tap("scv_player/btn_add").wait(.2f);
    practice::askForFriendship(zhao, player.me());
    player.settle().wait(1);
    the<DlgFriendFind>().onClose();
    player.tap("btn_friend").frame();
    EXPECT_TRUE(player.lists("趙雲"));
    EXPECT_FALSE(player.lists("陌生人"));
}

TEST(FriendsDialog, AFriendWhoHasAgreedMeanwhileStays) {
    Social player;
    auto& zhao = player.meet("趙雲");
    practice::askForFriendship(player.me(), zhao);
    player.open().tap("scv_list/btn_add").waitFor("btn_delChat").tap("btn_delChat").waitFor("刪除最近聊天");
    practice::askForFriendship(zhao, player.me());
    player.settle();
    player.order("btn_yes");
    EXPECT_FALSE(player.lists("趙雲"));
    EXPECT_TRUE(practice::areFriends(player.me(), zhao.uid));
}

TEST(FriendsDialog, CardsCloseBackToWhereTheyCameFrom) {
    Social player;
    player.friendCalled("趙雲");
    player.open().tap("scv_list/btn_add").waitFor("btn_addFriend").tap("btn_addFriend").waitFor("btn_check");
    EXPECT_FALSE(player.sees("btn_findFriend"));
    player.settle();
    player.tap("btn_check").waitFor("scv_general");
    EXPECT_FALSE(player.sees("btn_check"));
    player.tap("btn_close").waitFor("btn_check").tap("btn_close").waitFor("btn_findFriend");
}

TEST(FriendsDialog, ACardTellsWhoItIsEvenIfHisGeneralsAreUnknown) {
    Social player;
    for (const auto* name : {"趙雲", "呂布"}) {  // the latest stands first
        player.wait(1).frame();
        player.friendCalled(name);
        player.open().tap("scv_list/btn_add").waitFor("btn_addFriend");
        player.server().refuseOnce("General@check");
        player.tap("btn_addFriend").waitFor("btn_check");
        player.settle();
        EXPECT_EQ(player.read("lb_name"), name);
        player.tap("btn_close").waitFor("btn_findFriend").tap("btn_close").frame();
    }
}
