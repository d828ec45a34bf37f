#include "game/store/Lords.h"
#include "game/store/words/roomLog.h"

#include "game/store/records/Ending.h"
#include "tests/game/map/OnMap.h"

namespace {
std::string wordsOf(const SystemChatLine& line) {
    const auto runs = TEXT_RTE(line.text, line.colors, 24, line.names);
    std::string all;
    for (const auto& run : runs) all += run.text;
    return all;
}
}  // namespace

TEST(RoomLog, TellsLatecomersWhatHasHappened) {
    Player player;
    player.enterRoom().settle();
    const auto me = player.me().uid;
    auto& lords = the<Lords>();
    const auto rival = std::ranges::find_if(lords.rolesInfo, [&](const auto& role) { return role.first != me; })->first;
    lords.updateRoleInfo({{"uid", me}, {"uname", "安"}});
    lords.updateRoleInfo({{"uid", rival}, {"uname", "<9>"}});
    const Json lord = {{"uid", rival}, {"atker", me}};
    const auto ended = [&](int state, int flag = 0) {
        auto role = lord;
        role["state"] = state;
        return Json{{"role", role}, {"room", {{"lastLoser", me}}}, {"flag", flag}};
    };
    struct Case {
        const char* push;
        Json event;
        const char* words;
    };
    const Case cases[] = {
        {"Map@newRole", {{"role", {{"uname", "<9>"}}}}, "<9> 加入該戰區"},
        {"Map@expedition",
         {{"uid", rival}, {"taruid", me}, {"ets", 1125}},
         "<9>的大軍正向進發，還有2分鐘到達，大戰即將來臨。"},
        {"Map@expedition", {{"uid", rival}, {"taruid", rival}, {"ets", 1125}}, ""},
        {"Map@expedition", {{"uid", 5}, {"taruid", me}, {"ets", 1125}}, ""},
        {"Map@battleEnd", {{"auid", rival}, {"duid", me}, {"winner", 0}}, ""},
        {"Map@battleEnd", {{"auid", rival}, {"duid", me}, {"winner", rival}}, "經過一番鏖戰，<9>的部隊成功佔領了"},
        {"Map@gameOver", ended(1), "經過一番鏖戰，<9>的最後一座城市被安攻佔，全國覆滅。"},
        {"Map@gameOver", ended(3), "經過一番鏖戰，<9>攻佔了安的最後一座城池，全國統一。"},
        {"Map@gameOver", ended(4), ""},
        {"Map@gameOver", ended(5, 1), "<9>感到勝利無望，不想再做無用的掙扎，舉出了白旗提前投降。"},
        {"Map@upCity", {{"cid", 1}}, ""},
    };
    for (const auto& [push, event, words] : cases) {
        const auto line = getSystemRoomMsginfo({event.dump(), 1000, push});
        EXPECT_EQ(line ? wordsOf(*line) : "", words) << push << event.dump();
    }
    EXPECT_FALSE(getSystemRoomMsginfo({"nonsense", 1000, "Map@newRole"}));
}

TEST(RoomLog, ACampThatLeavesTheContestUnbeatenHasNoConqueror) {
    Player player;
    player.enterRoom(GameMode::EMPEROR);
    const auto words = [](int state) {
        const auto rival = the<Lords>().Camps.begin()->second.camp;
        const Json end = {{"role", {{"camp", rival}, {"state", state}, {"rank", 7}}}, {"room", Json::object()}};
        const auto line = getSystemRoomMsginfo({end.dump(), 1000, "Map@gameOver"});
        return line ? wordsOf(*line) : "";
    };
    EXPECT_TRUE(contains(words(Ending::surrendered), "提前投降")) << words(Ending::surrendered);
    EXPECT_EQ(words(Ending::timeOver), "");
}

TEST(RoomLog, MarchesOfStrangersAreNotToldInTheContestEither) {
    Player player;
    player.enterRoom(GameMode::EMPEROR);
    const Json march = {{"uid", 5}, {"taruid", 1}, {"ets", 1125}, {"oldCid", 1}, {"nowCid", 2}};
    for (const auto* push : {"Map@expedition", "Map@delTeam"})
        EXPECT_FALSE(getSystemRoomMsginfo({march.dump(), 1000, push})) << push;
}
