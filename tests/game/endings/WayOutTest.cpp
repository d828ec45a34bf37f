#include "Contender.h"
#include "engine/Network.h"
#include "game/entry/ViewLoadData.h"
#include "game/store/RoleState.h"
#include "practice/Delivery.h"
#include "practice/RoomPurse.h"

namespace {
enum Place { lobby, nextRoom };

// How a match is left: by which buttons, with which calls, and where that leads.
struct Way {
    const char* name;
    int mode, office;
    bool won;
    std::vector<std::string> buttons;
    std::vector<std::string> calls;
    Place end;
};

const Way ways[] = {
    {"Novice",
     GameMode::NORMAL,
     1,
     false,
     {"btn_go"},
     {"Role@getInfo", "Map@quitRoom", "Home@selectServer", "Home@loginServer", "Room@select"},
     nextRoom},
    {"Official", GameMode::NORMAL, 4, false, {"btn_go"}, {"Role@getInfo", "Map@quitRoom", "Home@login"}, lobby},
    {"Victor",
     GameMode::NORMAL,
     4,
     true,
     {"btn_skip", "btn_go"},
     {"Role@getInfo", "Achievement@setChapter", "Map@quitRoom", "Home@login"},
     lobby},
    {"Student",
     GameMode::NORMAL,
     2,
     true,
     {"btn_skip", "btn_uplv", "btn_go"},
     {"Battle@noviceWin", "Map@quitRoom", "Home@login"},
     lobby},
    {"Emperor", GameMode::EMPEROR, 5, false, {"btn_back"}, {"Role@getInfo", "Emperor@gainAward", "Home@login"}, lobby},
    {"Watcher",
     GameMode::EMPEROR,
     5,
     false,
     {"btn_watch"},
     {"Emperor@gainAward", "Emperor@quitObserve", "Home@loginServer", "Emperor@observe"},
     nextRoom},
    {"Weekend",
     GameMode::WGEMPEROR,
     3,
     false,
     {"btn_go"},
     {"WGEmperor@getMyCamp", "Role@getInfo", "WGEmperor@quitRoom", "Home@login"},
     lobby},
    {"Luoyang",
     GameMode::LYC,
     3,
     false,
     {"btn_go"},
     {"WGLuoyang@getMyCamp", "Role@getInfo", "WGLuoyang@quitRoom", "Home@login"},
     lobby},
};

constexpr auto store = "googleplay";  // whose login goes on by itself

struct WaysOut : testing::TestWithParam<Way> {};

// Taps whatever leads on, as a player who wants to get out.
Place findOut(Contender& player, const Way& way, const Act& eachFrame = {}) {
    for (int frames = 0; frames < 3000; ++frames) {
        if (player.inLobby()) return lobby;
        if (player.inNextRoom()) return nextRoom;
        if (eachFrame) eachFrame();
        Network::waitFor(.001);  // answers come over real sockets
        player.frame();
        const bool waits = frames < 600 && player.sees("史官正在記錄戰果…");
        if (waits || frames < 45 || frames % 15) continue;
        auto buttons = way.buttons;
        buttons.insert(buttons.begin(), "btn_yes");
        for (const auto& button : buttons)
            if (player.sees(button) && player.widget(button).touchable()) {
                guarded([&] { player.tap(button); });
                break;
            }
    }
    throw std::runtime_error("there is no way out");
}

Contender& end(Contender& player, const Way& way) {
    way.won ? player.win() : player.lose();
    return player;
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Endings, WaysOut, testing::ValuesIn(ways), [](const auto& way) { return way.param.name; });

TEST_P(WaysOut, LeadToWhereThePlayerBelongs) {
    const auto& way = GetParam();
    Contender player(way.mode, way.office);
    const auto before = player.server().calls();
    EXPECT_EQ(findOut(end(player, way), way), way.end);
    for (const auto& call : way.calls) {
        const auto known = before.find(call);
        EXPECT_GT(player.server().calls(call), known == before.end() ? 0 : known->second) << call;
    }
}

// After a refusal the player reads why, and gets out all the same.
TEST_P(WaysOut, SurviveEveryRefusal) {
    for (const auto& call : GetParam().calls) {
        SCOPED_TRACE(call);
        Contender player(GetParam().mode, GetParam().office, store);
        player.server().refuseOnce(call);
        EXPECT_NO_THROW(findOut(end(player, GetParam()), GetParam()));
    }
}

TEST_P(WaysOut, SurviveEveryLostLine) {
    for (const auto& call : GetParam().calls) {
        SCOPED_TRACE(call);
        Contender player(GetParam().mode, GetParam().office, store);
        const int before = player.server().calls(call);
        player.server().loseOnce(call);
        bool dropped = false;
        const auto dropIt = [&] {
            if (dropped || player.server().calls(call) == before) return;
            dropped = true;
            player.server().drop();
        };
        EXPECT_NO_THROW(findOut(end(player, GetParam()), GetParam(), dropIt));
    }
}

// Until the next room is open he stays where he is, reads why, and tries again.
TEST(WayOut, ARefusedRoomLeavesTheResultOpen) {
    for (const auto* call : {"Home@selectServer", "Room@select"}) {
        Contender player(GameMode::NORMAL, 1);
        player.lose().waitFor("btn_go").wait(1);
        player.server().refuseOnce(call, "房間已滿");
        player.tap("btn_go").waitFor("房間已滿").wait(1);
        EXPECT_TRUE(player.sees("btn_go"));
        player.tap("btn_go").waitUntil([&] { return player.inNextRoom(); }, "the next room");
    }
}

namespace {
// Looks at the contest while his own match goes on.
struct Watcher : Contender {
    Watcher() : Contender(GameMode::NORMAL, 4) {
        me().the<practice::RoomPurse>().watched = the<RoleState>().watchRid =
            practice::openRoom(server().world, GameMode::EMPEROR, 1).rid;
        the<RoleState>().in_watch = true;
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        waitFor("btn_lobby");
    }
    void expectReturn() {
        waitUntil([] { return !the<RoleState>().in_watch && the<SceneMain>().shows<ViewGameMain>(); }, "his match");
        EXPECT_EQ(the<RoleState>().uinfo.rid, match);
    }
};
}  // namespace

// The server doesn't let him go twice.
TEST(WayOut, AWatcherReturnsToHisMatchThoughAnAnswerIsLost) {
    Watcher player;
    player.server().loseOnce("Emperor@quitObserve");
    player.tap("btn_lobby").waitFor("網路連接逾時，請重新登入", 11).tap("btn_no");
    player.expectReturn();
}

TEST(WayOut, ATapOnTheWayBackStopsNoWatcher) {
    Watcher player;
    player.tap("btn_diplomacy").waitFor("btn_quit").wait(.5f);
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    late = 1;
    player.tap("btn_quit").wait(.5f);
    late = 0;
    player.me().push("Role@upInfo", {{"level", 20}});  // ends the waiting before the answer is there
    player.wait(.2f).tapAt({5, 5});
    player.expectReturn();
}
