#include <gmock/gmock.h>

#include <random>

#include "engine/Clipboard.h"
#include "game/connection/news.h"
#include "game/connection/push.h"
#include "game/platform/Platform.h"
#include "game/speech/Bubble.h"
#include "game/store/ChatHistory.h"
#include "game/store/RoleState.h"
#include "game/store/words/roomLog.h"
#include "practice/Belongings.h"
#include "practice/Choices.h"
#include "practice/RoomLog.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/chat.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"
#include "tests/Guest.h"

namespace {
struct Talker : Guest {
    Talker() { enterLobby(); }

    Talker& open() {
        tap("pnl_chat").wait(.5f);
        return *this;
    }
    Talker& say(const std::string& words) {
        tap("tf_input").type(words).tap("btn_send");
        settle();
        return *this;
    }
    ScrollView& list(const std::string& channel) { return dynamic_cast<ScrollView&>(widget("cv_infos_" + channel)); }
};

Json message(int64_t uid, const std::string& text, int64_t ts) {
    return {{"msg", text}, {"uid", uid}, {"ts", ts}, {"fuser", {{"uid", uid}, {"uname", "安"}}}};
}
}  // namespace

TEST(Chat, WhatIsSaidIsReadByAllAndAnswered) {
    Talker player;
    player.open().say("早安，子敬！");
    EXPECT_TRUE(player.sees("早安，子敬！"));
    EXPECT_EQ(player.read("tf_input"), "");
    const auto said = the<ChatHistory>().lines(ChatChannel::world).size();
    player.waitUntil([&] { return the<ChatHistory>().lines(ChatChannel::world).size() > said; }, "an answer");
    player.tapAt({900, 400}).wait(.5f);
    EXPECT_FALSE(player.sees("btn_send"));
}

TEST(Chat, WhatCannotBeSaidStaysInTheField) {
    Talker player;
    player.open();
    const auto refused = [&](const std::string& words, const std::string& why) {
        player.say(words);
        EXPECT_TRUE(player.sees(why)) << why;
        EXPECT_EQ(player.read("tf_input"), words);
        player.tap("tf_input").erase(int(words.size())).wait(3);
    };
    std::string long81;
    for (int i = 0; i < 81; ++i) long81 += "字";
    refused(long81, "您的發言過長，請不要超過80字");
    refused("", "聊天內容不能為空");
    player.say("一").wait(3);
    player.say("二");
    const auto waits = [&](int seconds) {
        return player.sees("發言過於頻繁，請休息" + std::to_string(seconds) + "秒再發言");
    };
    EXPECT_TRUE(waits(1) || waits(2));
    EXPECT_EQ(player.read("tf_input"), "二");
    player.tap("tf_input").erase().wait(3);

    player.server().refuseOnce("Chat@areaChat");
    player.say("三");
    EXPECT_EQ(player.read("tf_input"), "三") << "the server didn't take it";
    player.wait(5);
    player.server().loseOnce("Chat@areaChat");
    player.tap("btn_send").waitFor("網路連接逾時，請重新登入", 11).tap("btn_no").frame();
    EXPECT_EQ(player.read("tf_input"), "三") << "nobody knows whether it did";
}

TEST(Chat, MessagesReadInTheRoomAreNotNewAfterwards) {
    Talker player;
    player.enterRoom().settle();
    player.open().tap("btn_room").frame();
    handlePush("Chat@roomChat", message(7, "早", 6));
    player.frame();
    EXPECT_TRUE(player.sees("早"));
    player.tap("btn_world").frame();
    EXPECT_FALSE(player.isLit("btn_room"));
    handlePush("Chat@roomChat", message(7, "在嗎", 16));
    player.frame();
    EXPECT_TRUE(player.isLit("btn_room"));
}

TEST(Chat, OnlyPlayersMessagesInTheRoomLightItsDot) {
    Talker player;
    player.enterRoom().settle();
    handlePush("Chat@roomChat", message(7, "早", 6));
    player.frame();
    EXPECT_TRUE(player.isLit("btn_pull"));
    player.tap("btn_pull").wait(.5f);
    handlePush("Task@speedOfficeTask", {{"uname", "安"}});
    player.frame();
    EXPECT_FALSE(player.isLit("btn_pull"));
}

TEST(Chat, ALostAnswerKeepsNothingElseAway) {
    Talker player;
    player.enterRoom().settle();
    player.ask({"Chat@roomChat", "早"});
    player.server().loseOnce("Chat@getAreaOfflineMsg");
    the<ChatHistory>().addHistoryChat();
    const auto isThere = [] {
        return std::ranges::any_of(the<ChatHistory>().lines(ChatChannel::room), [](const ChatLine& line) {
            const auto* message = std::get_if<ChatMessage>(&line);
            return message && message->msg == "早";
        });
    };
    player.wait(1);
    EXPECT_FALSE(isThere());
    tell(WaitedOn{});
    player.waitUntil(isThere, "what the server remembers");
}

TEST(Chat, LatecomersReadTheLordsNamesInTheirLanguage) {
    Talker player;
    player.enterRoom();
    player.room().the<practice::RoomLog>().events = {{R"({"role": {"uname": "子敬"}})", 1, "Map@newRole"}};
    player.me().the<practice::Choices>().language = "ko_kr";
    const auto event = from<RoomEvent>(player.ask({"Chat@getSystemchatLog"})[0]);
    EXPECT_EQ(getSystemRoomMsginfo(event)->names.front(), "자경");
}

TEST(Chat, WatchersReadWhatHasHappenedInThatRoom) {
    Talker player;
    player.enterRoom();  // his own match goes on
    auto& contest = practice::openRoom(player.server().world, GameMode::EMPEROR, 1);
    practice::startMatch(contest);
    const auto& map = contest.the<practice::RoomMap>();
    practice::giveUp(contest, practice::membersOf(map, practice::campsLeft(contest).back()).front().uid);
    player.me().the<practice::RoomPurse>().watched = contest.rid;
    the<RoleState>().in_watch = true;
    const auto events = from<std::vector<RoomEvent>>(player.ask({"Chat@getSystemchatLog"}));
    EXPECT_TRUE(std::ranges::any_of(events, [](const RoomEvent& event) {
        const auto line = getSystemRoomMsginfo(event);
        return line && contains(line->text, "提前投降");
    }));
    player.ask({"Chat@roomChat", "早"});
    EXPECT_TRUE(player.room().the<practice::Said>().messages.empty()) << "he wouldn't hear an answer from there";
}

TEST(Chat, BeginnersListen) {
    Talker player;
    the<RoleState>().uinfo.guideStep = 15;
    the<RoleState>().uinfo.office = 1;
    player.open().say("早");
    EXPECT_TRUE(player.sees("完成新手試煉後才可發言，請趕緊攻克所有城池吧"));
    EXPECT_EQ(player.server().calls("Chat@areaChat"), 0);
}

TEST(Chat, WordsAreTranslatedAndCopied) {
    Talker player;
    the<Platform>().platformName = "googleplay";
    player.open();
    handlePush("Chat@areaChat", message(7, "遊び方", 6));
    player.tap("遊び方").tap("翻譯");
    player.settle();
    EXPECT_TRUE(player.sees("玩法"));
    EXPECT_TRUE(player.sees("由日本語翻譯"));
    player.tap("原文").frame();
    EXPECT_TRUE(player.sees("遊び方"));
    player.tap("翻譯").frame();
    EXPECT_TRUE(player.sees("玩法"));
    EXPECT_EQ(player.server().calls("Chat@translate"), 1);
    player.tap("複製").frame();
    EXPECT_EQ(Clipboard::text(), "遊び方");
    EXPECT_FALSE(player.sees("複製"));
}

// Locked, whatever comes: others, the game, one's own words, translations, other channels, and under a finger.
TEST(Chat, TheLinesBeingReadStayInPlace) {
    Talker player;
    the<Platform>().platformName = "googleplay";
    std::mt19937 dice(3);
    const auto roll = [&dice](size_t sides) { return dice() % sides; };
    int64_t ts = 1;
    const auto anyWords = [&] {
        std::string words;
        for (auto length = roll(40) + 1; length--;) words += roll(5) ? "字" : " word😀";
        return words + std::to_string(ts++);
    };
    const auto come = [&] {
        const int64_t speakers[] = {7, 8, 9, the<RoleState>().uinfo.uid};
        if (roll(4))
            handlePush("Chat@areaChat", message(speakers[roll(4)], anyWords(), ts));
        else
            the<ChatHistory>().add(ChatChannel::world, SystemChatLine{.text = "<1>" + anyWords(), .ts = ts});
    };
    for (int i = 0; i < 60; ++i) come();
    player.open().tap("btn_locks").drag("cv_infos_world", {0, -900}).wait(1);
    auto& list = player.list("world");
    const auto translate = [&](Node& row) {
        auto* bubble = dynamic_cast<Bubble*>(&row);
        if (!bubble) return come();
        if (!bubble->hasTranslation()) bubble->setTranslation(anyWords(), "日本語");
        const auto touch = [&] {
            const auto& words = bubble->ui["img_msgback"];
            player.tapAt(words.toScene(words.size().middle()));
        };
        touch();
        player.tap(bubble->isTranslated() ? "原文" : "翻譯");
        touch();
    };
    for (int event = 0; event < 1000; ++event) {
        constexpr float fromEnds = 400;  // what is read there may go, or has nothing below to stand on
        const float farthest = list.inner().height - list.height() - 2 * fromEnds;
        list.setOffset({0, -fromEnds - float(roll(size_t(farthest)))});
        const bool held = !roll(10);
        if (held) player.press(list.toScene(list.size().middle())).move(list.toScene({100, 250})).frame();
        const auto& rows = list.content().children();
        const auto edge = [&](const Node& row) { return row.position().y + list.offset().y; };
        const auto read = *std::ranges::find_if(rows, [&](const auto& row) { return edge(*row) < list.height(); });
        const float before = edge(*read);
        const auto kind = held ? 9 : roll(10);
        if (kind == 0)
            player.tap("btn_system").tap("btn_world");
        else if (kind == 1)
            translate(*read);
        else
            come();
        ASSERT_NEAR(edge(*read), before, .5f) << event;
        if (held) player.release().frame();
        float sum = 0;
        for (const auto& row : rows) sum += row->height();
        ASSERT_NEAR(sum, list.inner().height, .5f);
        ASSERT_EQ(rows.size(), 50u);
    }
    player.tap("btn_locks");
    come();
    EXPECT_EQ(list.offset().y, 0) << "it follows again";
}

TEST(ChatSettings, ChooseWhatMessagesWearAndWhatTheMainViewShows) {
    Talker player;
    player.me().the<practice::Belongings>().cards.add({102, player.now() + 90'000, 0});
    player.enterLobby();
    player.open().tap("btn_chatset").waitFor("btn_choose1");
    player.tap("btn_choose1").tap("btn_choose3");
    auto& bubbles = player.widget("scv_chatback");
    player.tapAt(bubbles.toScene({190 + 95, 78})).frame();  // that of the supreme membership
    player.tap("btn_det");
    player.settle();
    const auto& dress = player.me().the<practice::ChatDress>();
    EXPECT_EQ(dress.showOffice, 0);
    EXPECT_EQ(dress.frame, 5);
    EXPECT_FALSE(the<RoleState>().chatSet.world);
    EXPECT_TRUE(the<RoleState>().chatSet.room);

    player.me().the<practice::WonBubbles>().frames = {3, 4};
    player.tap("btn_chatset").waitFor("btn_choose1").frame();
    EXPECT_TRUE(player.sees("img_select")) << "it marks the last of many";
    player.tap("btn_det");
    player.settle();
    EXPECT_EQ(player.server().calls("Chat@setFrame"), 1) << "it hasn't changed";
}

TEST(ChatSettings, MessagesWearTheSpeakersCountry) {
    Talker player;
    practice::found(player.me(), "漢");
    player.enterLobby();
    player.open().tap("btn_chatset").waitFor("btn_choose2");
    player.tap("btn_choose2").tap("btn_det");
    player.settle();
    player.say("早安");
    EXPECT_TRUE(player.sees("[漢王]"));
}
