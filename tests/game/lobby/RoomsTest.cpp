#include "game/lobby/ViewContinue.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/RoomRecord.h"
#include "practice/RoomMap.h"
#include "practice/Teams.h"
#include "practice/servers.h"
#include "tests/Guest.h"

namespace {
constexpr auto inRoom = "img_mapinfo";

bool isOpen(const Guest& guest) { return guest.widget("btn_go").touchable(); }
}  // namespace

TEST(LobbyRooms, TheOfficeDecidesWhichRoomIsOpen) {
    const std::pair<int, std::string> rooms[] = {{3, "1086.png"}, {4, "1075.png"}, {7, "1136.png"}, {12, "1155.png"}};
    Guest guest;
    for (const auto& [office, card] : rooms) {
        SCOPED_TRACE(office);
        guest.me().role().office = office;
        guest.enterLobby().chooseRoom();
        EXPECT_EQ(guest.card(), card);
        EXPECT_TRUE(isOpen(guest));
        guest.tap("btn_left").wait(.1f);  // also while the card still turns
        EXPECT_FALSE(isOpen(guest));
        guest.tap("btn_right").wait(1);
        EXPECT_EQ(guest.card(), card);
    }
}

TEST(LobbyRooms, APromotionLeadsToTheNextOne) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    EXPECT_EQ(guest.card(), "1076.png");
    guest.me().role().office = 6;
    guest.me().push("Role@office", {{"office", 6}, {"point", 0}});
    guest.settle();
    EXPECT_EQ(guest.card(), "1137.png");
    EXPECT_TRUE(isOpen(guest));
}

TEST(LobbyRooms, ASwipeTurnsTheCardsAndEndsAtTheLast) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    guest.drag("pnl_dif", {-9, 0}).wait(1);
    EXPECT_EQ(guest.card(), "1076.png");
    for (int i = 0; i < 7; ++i) guest.drag("pnl_dif", {-60, 0}).wait(.6f);
    EXPECT_EQ(guest.card(), "1107.png");
    EXPECT_FALSE(guest.sees("btn_right"));
    guest.drag("pnl_dif", {60, 0}).wait(1);
    EXPECT_EQ(guest.card(), "1154.png");
}

TEST(LobbyRooms, ARefusedPlayerCanTryAgain) {
    for (const auto* call : {"Alliance@getTeamAlly", "Home@selectServer", "Room@select"}) {
        SCOPED_TRACE(call);
        Guest guest;
        guest.enterLobby().chooseRoom();
        guest.server().refuseOnce(call);
        guest.tap("btn_go").waitFor("伺服器繁忙").wait(1);
        guest.tap("btn_go").waitFor(inRoom);
        EXPECT_EQ(guest.server().world.room(guest.me().role().rid).the<RoomRecord>().type, 4);
    }
}

TEST(LobbyRooms, ALostAnswerDoesntStopAnotherTry) {
    for (const auto* call : {"Home@selectServer", "Room@select"}) {
        SCOPED_TRACE(call);
        Guest guest;
        guest.enterLobby().chooseRoom();
        guest.server().loseOnce(call);
        guest.tap("btn_go").waitFor("btn_no", 15).tap("btn_no").frame();
        guest.tap("btn_go").waitFor(inRoom);
    }
}

// Until it has let him in, nothing else is answered there.
TEST(LobbyRooms, APlayerWhoWaitsOnForTheRoomServerGetsIn) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    guest.server().loseOnce("Home@loginServer");
    guest.tap("btn_go").waitFor("btn_no", 15).tap("btn_no").waitFor(inRoom);
}

TEST(LobbyRooms, TheCardThatWasTappedCountsWhicheverFollows) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    guest.tap("btn_go");
    for (int i = 0; i < 5; ++i) the<ViewContinue>().rooms.turn(1);
    guest.waitFor(inRoom);
    EXPECT_EQ(guest.server().world.room(guest.me().role().rid).the<RoomRecord>().type, 4);
}

TEST(LobbyRooms, APlayerTurnedAwayByTheRoomServerLogsInAgain) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    guest.server().refuseOnce("Home@loginServer");
    guest.tap("btn_go").waitFor("伺服器連接失敗！");
}

TEST(LobbyRooms, GoingAloneAsksWhileATeamIsPlanned) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    const std::pair<int64_t, const char*> offers[] = {
        {guest.me().uid, "您發送的組隊邀請尚未收到回復，確定要獨自征戰？"}, {1, "確定拒絕好友的邀請，獨自征戰？"}};
    for (const auto& [owner, question] : offers) {
        guest.me().the<practice::Teams>().offers = {{.id = 1, .owner = owner}};
        guest.tap("btn_go").waitFor(question).tap("btn_no").wait(.5f);
    }
    EXPECT_EQ(guest.server().calls("Home@selectServer"), 0);
    guest.tap("btn_go").waitFor("btn_yes").tap("btn_yes").waitFor(inRoom);
}

TEST(LobbyRooms, ALordAtTheCapIsToldWhatHeCanStillGain) {
    Guest guest;
    guest.enterLobby();
    const int cap = 30;
    const int full = the<ConfigData>().data.cfg_role.find(cap)->maxexp - 1;
    const std::pair<int, const char*> cases[] = {
        {full - 1, "您已達到本區等級上限，但仍可獲得君主經驗。望您奮勇殺敵，早日晉升更高官職。"},
        {full, "您已達到本區等級上限，無法再獲得更多君主經驗。望您奮勇殺敵，早日晉升更高官職。"}};
    for (const auto& [exp, told] : cases) {
        guest.me().role().level = cap;
        guest.me().role().exp = exp;
        guest.enterLobby().chooseRoom();
        guest.tap("btn_go").waitFor(told);
    }
    guest.tap("btn_yes").waitFor(inRoom);
}

TEST(LobbyRooms, OneThatTheServerHasNoMoreIsNoLoss) {
    Guest guest;
    guest.enterLobby();
    the<ConfigData>().initWithGMData({{"cfg_room", {{{"mode", GameMode::NORMAL}, {"type", 4}, {"minOffice", 5}}}}});
    guest.chooseRoom();
    EXPECT_EQ(guest.card(), "1076.png");
    while (guest.sees("btn_left")) guest.tap("btn_left").wait(.5f);
    EXPECT_TRUE(guest.sees("只有亭長可進入當前房間"));
}

TEST(LobbyRooms, TheServersTableChoosesTheFirstInSightButOpensNone) {
    Guest guest;
    guest.enterLobby();
    the<ConfigData>().initWithGMData({{"cfg_room", {{{"mode", GameMode::NORMAL}, {"type", 3}, {"minOffice", 5}}}}});
    the<SceneMain>().showView<ViewContinue>(0);
    guest.settle();
    guest.chooseRoom();
    EXPECT_EQ(guest.card(), "1075.png");
    EXPECT_FALSE(isOpen(guest));
    guest.tap("btn_right").wait(1);
    EXPECT_TRUE(isOpen(guest));
}

TEST(LobbyRooms, ARoomThatWasFoundTooLateIsForgotten) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    guest.tap("btn_go").waitFor(inRoom);
    practice::callIntoRoom(guest.me(), "Alliance@change");
    guest.settle().ask({"Map@quitRoom"});
    guest.enterLobby().wait(3);
    EXPECT_TRUE(guest.sees("btn_read"));
}

TEST(LobbyRooms, AFoundRoomTakesThePlayerThere) {
    for (const bool whileLoading : {false, true}) {
        SCOPED_TRACE(whileLoading);
        Guest guest;
        if (!whileLoading) guest.enterLobby();
        if (whileLoading) guest.goToLobby();
        auto& room = practice::openRoom(guest.server().world, GameMode::NORMAL, 4);
        if (whileLoading) guest.waitUntil([&] { return guest.server().calls("Friend@getBlackList") > 0; }, "the end");
        practice::enter(room, guest.me());
        practice::callIntoRoom(guest.me(), "Alliance@change");
        guest.waitFor(inRoom);
        EXPECT_EQ(the<RoleState>().uinfo.rid, room.rid);
    }
}
