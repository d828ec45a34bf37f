#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "practice/Contest.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/ends.h"
#include "tests/Guest.h"

namespace {
constexpr auto enter = "btn_1127.png", signUp = "btn_1208.png", look = "btn_1211.png", closed = "closed",
               waiting = "waiting";

// What the card of the contest offers.
std::string wayOf(const Guest& guest) {
    if (guest.sees("Text_time")) return waiting;
    const auto& go = dynamic_cast<Button&>(guest.widget("btn_go"));
    if (!go.touchable()) return closed;
    return go.normalPicture().substr(std::size("resources/btns/") - 1);
}

// Times are counted from now.
struct Stage {
    const char* name;
    int office;
    int64_t applySts, applyEts, idleTs, endTs;
    bool takesPart;
    int receiveAward;
    const char* way;
    bool event, guess;  // its buttons in the row of events
};

struct ContestStages : testing::TestWithParam<Stage> {};
}  // namespace

TEST_P(ContestStages, TheCardAndTheEventsFit) {
    const auto& stage = GetParam();
    Guest guest(stage.office);
    const auto now = guest.now();
    guest.contest().record = {7, now + stage.applySts, now + stage.applyEts, now + stage.idleTs,
                              stage.endTs ? now + stage.endTs : 0};
    if (stage.takesPart) guest.contest().roles[guest.me().uid] = {.state = 1, .receiveAward = stage.receiveAward};
    guest.enterLobby();
    EXPECT_EQ(guest.sees("btn_emperor"), stage.event);
    EXPECT_EQ(guest.sees("btn_goToGuess"), stage.guess);
    guest.chooseRoom().turnToLastCard();
    EXPECT_EQ(wayOf(guest), stage.way);
}

INSTANTIATE_TEST_SUITE_P(
    Lobby, ContestStages,
    testing::Values(Stage{"NotYet", 5, 100, 200, 300, 0, false, 0, closed, false, false},
                    Stage{"SignUp", 5, -100, 200, 300, 0, false, 0, signUp, true, false},
                    Stage{"SignUpOfALowOffice", 4, -100, 200, 300, 0, false, 0, waiting, true, false},
                    Stage{"SignedUp", 5, -100, 200, 300, 0, true, 0, waiting, true, false},
                    Stage{"SignUpOver", 5, -200, -100, 300, 0, false, 0, waiting, true, false},
                    Stage{"Battle", 5, -300, -200, -100, 0, true, 0, enter, true, true},
                    Stage{"BattleOfOthers", 5, -300, -200, -100, 0, false, 0, look, true, true},
                    Stage{"BattleWithTheAwardOut", 5, -300, -200, -100, 0, true, 1, look, true, true},
                    Stage{"Over", 5, -300, -200, -100, -50, true, 0, closed, false, false}),
    [](const auto& stage) { return stage.param.name; });

TEST(Contest, SigningUpLeadsToTheBattleWithoutAnotherTap) {
    Guest guest;
    const auto now = guest.now();
    guest.contest().record = {practice::openRoom(guest.server().world, GameMode::EMPEROR, 1).rid, now - 1, now + 20,
                              now + 25, 0};
    guest.enterLobby().chooseRoom();
    guest.tap("btn_go")
        .waitFor("主公，是否確定報名?")
        .tap("btn_yes")
        .waitFor("pnl_nomal")
        .tap("btn_cancel")
        .waitFor("Text_time");
    guest.waitFor("btn_go", 30).wait(1);
    EXPECT_EQ(wayOf(guest), enter);
    guest.tap("btn_left").wait(1);
    while (guest.card() != "1076.png") guest.tap("btn_left").wait(1);
    EXPECT_FALSE(guest.widget("btn_go").touchable()) << "other rooms wait while the battle runs";
    EXPECT_TRUE(guest.sees("請先赴皇帝爭奪戰"));
    guest.turnToLastCard();

    guest.server().refuseOnce("Emperor@joinBattle");
    guest.tap("btn_go").waitFor("伺服器繁忙").wait(1);
    guest.tap("btn_go").waitFor("btn_lobby");
    EXPECT_TRUE(the<RoleState>().isEmperor());
}

TEST(Contest, AWatcherSeesTheRoomAndComesBack) {
    Guest guest(4);
    const auto now = guest.now();
    guest.contest().record = {practice::openRoom(guest.server().world, GameMode::EMPEROR, 1).rid, now - 9, now - 6,
                              now - 3, 0};
    guest.enterLobby().chooseRoom().turnToLastCard();
    guest.tap("btn_go").waitFor("btn_lobby");
    EXPECT_TRUE(the<RoleState>().in_watch);
    EXPECT_FALSE(the<Cities>().citysInfo.size() == 0);
    EXPECT_FALSE(practice::isParty(guest.me(), the<Lords>().rolesInfo.begin()->first)) << "or works there stop";
    guest.tap("btn_lobby").waitFor("btn_read");
    EXPECT_FALSE(the<RoleState>().in_watch);
}

TEST(Contest, ANewOneIsWatchedThoughTheCardWasDrawnForTheLast) {
    Guest guest(4);
    const auto now = guest.now();
    const auto open = [&guest] { return practice::openRoom(guest.server().world, GameMode::EMPEROR, 1).rid; };
    guest.contest().record = {open(), now - 9, now - 6, now - 3, 0};
    guest.enterLobby().chooseRoom().turnToLastCard();
    guest.contest().record.id = open();
    guest.tap("btn_go").waitFor("btn_lobby");
    EXPECT_EQ(the<RoleState>().watchRid, guest.contest().record.id);
}

TEST(Contest, LetsAPlayerWhoMissedItPlayAgainOnceItIsOver) {
    Guest guest;
    const auto now = guest.now();
    guest.contest().record = {practice::openRoom(guest.server().world, GameMode::EMPEROR, 1).rid, now - 9, now - 6,
                              now - 3, 0};
    guest.contest().roles[guest.me().uid] = {.state = 1};
    guest.enterLobby().chooseRoom();
    while (guest.card() != "1076.png") guest.tap("btn_left").wait(1);
    EXPECT_FALSE(guest.widget("btn_go").touchable());
    guest.contest().record.endTs = guest.now();
    guest.waitUntil([&] { return guest.widget("btn_go").touchable(); }, "his own room", 65);
}

TEST(Contest, IsOverOnceItIsWon) {
    Guest guest;
    auto& room = practice::openRoom(guest.server().world, GameMode::EMPEROR, 1);
    guest.contest().record = {room.rid, guest.now() - 9, guest.now() - 6, guest.now() - 3, 0};
    practice::startMatch(room);
    for (const auto camp : practice::campsLeft(room))
        if (camp > 1) practice::giveUp(room, practice::membersOf(room.the<practice::RoomMap>(), camp).front().uid);
    guest.wait(2);
    guest.enterLobby().chooseRoom().turnToLastCard();
    EXPECT_EQ(wayOf(guest), closed) << "nothing is left to look on at";
    EXPECT_TRUE(guest.sees("爭奪戰尚未開始"));
}

TEST(Weekend, OnlyATeamThatGathersOrWaitsCanBeJoined) {
    constexpr int64_t thursday = 1'700'101'800, day = 86'400;  // 10:30 in China
    struct Case {
        int64_t when;
        const char* call;
        bool open;
    };
    const Case cases[] = {{thursday, "", false},
                          {thursday + 2 * day, "", true},
                          {thursday + 2 * day, "WeekendGame@create", true},
                          {thursday + 2 * day, "WeekendGame@matchStart", true}};
    Guest guest;
    for (const auto& [when, call, open] : cases) {
        SCOPED_TRACE(call);
        guest.server().world.ahead += double(when - guest.now());
        guest.contest().record.applySts = when + 9 * day;
        guest.contest().record.applyEts = guest.contest().record.idleTs = when + 9 * day;
        if (*call) guest.ask({call});
        guest.enterLobby().chooseRoom().turnToLastCard();
        guest.tap("btn_left").wait(1);
        EXPECT_EQ(guest.widget("btn_go").touchable(), open);
    }
    guest.waitFor("img_mapinfo", 60);  // the server has found rivals
    EXPECT_TRUE(the<RoleState>().isWEmperor());
}
