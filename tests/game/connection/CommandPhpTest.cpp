#include "core/modules.h"
#include "game/connection/CommandPhp.h"

#include "core/Config.h"
#include "tests/Player.h"

TEST(CommandPhp, TheGatewayListsTheServers) {
    Player player;
    Json servers;
    sendRequest(the<Config>().getUrlServerlist(), {{"platform", "local"}}, [&](const Json& data) { servers = data; });
    player.waitUntil([&] { return !servers.is_null(); }, "the list");
    EXPECT_EQ(servers.size(), 2);
}

// The question is put again when the player has read what went wrong, and then answered.
TEST(CommandPhp, AFailureIsShownAndTheRequestRepeated) {
    const std::pair<practice::Gateway::Answer, std::string> failures[] = {
        {{500, "[1, 2]"}, "伺服器連接失敗，請檢查你的網路(code:500)"},
        {{200, "<html>"}, "[error net response]:\n<html>"},
        {{200, R"([0, "busy"])"}, R"([0, "busy"])"},
    };
    for (const auto& [answer, told] : failures) {
        Player player;
        Json servers;
        player.server().gateway.answerNext(answer);
        sendRequest(the<Config>().getUrlServerlist(), {}, [&](const Json& data) { servers = data; });
        player.waitFor(told);
        EXPECT_TRUE(servers.is_null());
        player.tap("btn_yes").waitUntil([&] { return !servers.is_null(); }, "the list");
    }
}

TEST(CommandPhp, AMessageForThePlayerEndsTheRequest) {
    Player player;
    player.server().gateway.answerNext({200, R"(["2", "伺服器維護中"])"});
    sendRequest(the<Config>().getUrlServerlist(), {}, [](const Json&) { FAIL(); });
    player.waitFor("伺服器維護中").tap("btn_yes").wait(1);
    EXPECT_FALSE(player.sees("btn_yes"));
}
