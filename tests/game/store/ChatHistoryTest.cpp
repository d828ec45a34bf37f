#include "game/store/ChatHistory.h"
#include "game/store/RoleState.h"

#include <gmock/gmock.h>

#include "game/connection/push.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Countries.h"
#include "game/store/Friends.h"
#include "game/store/news.h"
#include "tests/Player.h"

namespace {
using testing::ElementsAre;

// A main view that remembers its strip.
struct Strip : MainView {
    Strip() : MainView("ViewContinue.csb") {}
    void onShow() {}
    void checkButtons() {}
    std::vector<std::string> lines() const {
        std::vector<std::string> all;
        for (const auto& line : ui.scroll("scv_chat").content().children())
            all.push_back(static_cast<const RichText&>(*line).text());
        return all;
    }
};

std::vector<std::string> said(ChatChannel channel) {
    std::vector<std::string> all;
    for (const auto& line : the<ChatHistory>().lines(channel)) all.push_back(std::get<ChatMessage>(line).msg);
    return all;
}

Json message(int64_t uid, const std::string& text) {
    return {{"msg", text}, {"uid", uid}, {"fuser", {{"uid", uid}, {"uname", "安"}}}};
}
}  // namespace

TEST(ChatHistory, BlockedPlayersAndMutedChannelsStayAwayFromTheStrip) {
    Player player;
    const auto& strip = the<SceneMain>().showView<Strip>();
    the<Friends>().initBlack({{{"taruid", 2}}});
    the<RoleState>().updateCountryId(5);
    the<RoleState>().setChatSet("1,1,1,1,1,0");
    handlePush("Chat@areaChat", message(1, "一"));
    handlePush("Chat@areaChat", message(2, "二"));
    handlePush("Chat@countryChat", message(3, "三"));
    EXPECT_THAT(said(ChatChannel::world), ElementsAre("一"));
    EXPECT_THAT(said(ChatChannel::country), ElementsAre("三"));
    EXPECT_THAT(strip.lines(), ElementsAre("安:一"));
}

TEST(ChatHistory, TheStripHasWhatACountrySaidBeforeItWasKnownAsThePlayersOwn) {
    Player player;
    const auto& strip = the<SceneMain>().showView<Strip>();
    the<RoleState>().updateCountryId(0);
    handlePush("Chat@countryChat", message(3, "三"));
    EXPECT_THAT(strip.lines(), testing::IsEmpty());
    the<Countries>().initMine({{"country", {{"id", 5}}}, {"member", {{"uid", 1}, {"position", 3}}}});
    EXPECT_THAT(strip.lines(), ElementsAre("安:三"));
}

TEST(ChatHistory, EnteringBringsBackWhatWasSaidOnceAndInItsOrder) {
    Player player;
    player.logIn();
    const auto own = [] {  // others talk, too
        auto all = said(ChatChannel::world);
        std::erase_if(all, [](const auto& text) { return text != "一" && text != "二" && text != "三"; });
        return all;
    };
    the<ChatHistory>().addHistoryChat();
    for (const auto* text : {"一", "二", "三"}) player.ask({"Chat@areaChat", text});
    player.settle();
    EXPECT_THAT(own(), ElementsAre("一", "二", "三"));
    for (int entries = 0; entries < 2; ++entries) {
        the<ChatHistory>().addHistoryChat();
        player.settle();
        EXPECT_THAT(own(), ElementsAre("一", "二", "三"));
    }
}

TEST(ChatHistory, ComesOnceAndWithoutWhatTheServerRefuses) {
    Player player;
    player.enterRoom().settle();
    player.ask({"Chat@areaChat", "一"});
    const auto once = [&] {
        player.settle();
        return std::ranges::count(said(ChatChannel::world), "一");
    };
    player.server().refuseOnce("Chat@getRoomOfflineMsg");
    the<ChatHistory>().addHistoryChat();
    EXPECT_EQ(once(), 1);
    for (int entries = 0; entries < 2; ++entries) the<ChatHistory>().addHistoryChat();
    EXPECT_EQ(once(), 1);
}

TEST(ChatHistory, WhatIsPushedTwiceIsToldOnce) {
    Player player;
    player.enterRoom().settle();
    const auto lines = [] { return the<ChatHistory>().lines(ChatChannel::system).size(); };
    const auto before = lines();
    int announced = 0;
    hear(*the<ViewGameMain>().view, [&](const Broadcast& news) { announced += news.cid == 10037; });
    const auto begin = [] { handlePush("Map@battleStart", {{"dcid", 10037}}); };
    for (int i = 0; i < 2; ++i) begin();
    EXPECT_EQ(lines(), before + 1);
    EXPECT_EQ(announced, 1);
    player.wait(6);
    begin();
    EXPECT_EQ(announced, 2) << "another battle";
}
