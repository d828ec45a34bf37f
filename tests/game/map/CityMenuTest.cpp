#include "OnMap.h"
#include "engine/Stage.h"
#include "engine/Touches.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/troops/DlgTroops.h"
#include "practice/Army.h"
#include "practice/Delivery.h"
#include "practice/RoomPurse.h"

namespace {
enum class Whose { own, mates, allys, rivals, scouted, nobodys };
constexpr int watching = -1, tutorial = 0, ordinary = 1;

struct Case {
    const char* name;
    int mode, type;
    Whose whose;
    std::vector<std::string> buttons;
};
struct CityMenus : testing::TestWithParam<Case> {
    void enter() {
        const auto& [name, mode, type, whose, buttons] = GetParam();
        if (mode == watching) return void(player.watchRoom());
        player.enterRoom(mode, type);
        for (const auto* lord : {"仲謀", "玄德", "孟德"}) others.push_back(player.meet(lord).uid);  // a camp has three
    }

    int64_t ownerOf(Whose whose) {
        switch (whose) {
            case Whose::own:
                return player.me().uid;
            case Whose::mates:
            case Whose::allys:
                return others.front();
            case Whose::nobodys:
                return -1;
            default:
                return others.back();
        }
    }

    // In the middle of the land, where nothing lies over it.
    int cityOf(Whose whose) {
        const int cid = GetParam().mode == GameMode::LYC ? 20019 : GetParam().type == tutorial ? 10043 : 10037;
        if (whose != Whose::nobodys) practice::give(player.room(), cid, ownerOf(whose));
        if (whose == Whose::allys)
            practice::update(player.room(), {.id = 1, .owner = player.me().uid, .other = others.front(), .state = 1});
        player.settle();
        if (whose == Whose::scouted) player.ask({"Map@detect", cid});
        return cid;
    }

    Player player;
    std::vector<int64_t> others;
};
}  // namespace

INSTANTIATE_TEST_SUITE_P(
    Rooms, CityMenus,
    testing::Values(
        Case{"Tutorial", GameMode::NORMAL, tutorial, Whose::own, {"btn_intocity", "btn_attack"}},
        Case{"Own", GameMode::NORMAL, ordinary, Whose::own, {"btn_intocity", "btn_attack"}},
        Case{"Allys", GameMode::NORMAL, ordinary, Whose::allys, {}},
        Case{"Rivals", GameMode::NORMAL, ordinary, Whose::rivals, {"btn_detect"}},
        Case{"Scouted", GameMode::NORMAL, ordinary, Whose::scouted, {"btn_detect", "btn_intelligence"}},
        Case{"Nobodys", GameMode::CHALLENGE, ordinary, Whose::nobodys, {"btn_detect"}},
        Case{"EmperorOwn", GameMode::EMPEROR, 1, Whose::own, {"btn_intocity", "btn_attack", "btn_set_defences"}},
        Case{"EmperorMates", GameMode::EMPEROR, 1, Whose::mates, {"btn_intocity", "btn_attack", "btn_set_defences"}},
        Case{"EmperorRivals", GameMode::EMPEROR, 1, Whose::rivals, {}},
        Case{"WeekendOwn", GameMode::WGEMPEROR, 1, Whose::own, {"btn_intocity", "btn_attack", "btn_set_defences"}},
        Case{"LuoyangOwn", GameMode::LYC, 1, Whose::own, {"btn_attack", "btn_set_defences"}},
        Case{"LuoyangRivals", GameMode::LYC, 1, Whose::rivals, {}}, Case{"Watched", watching, 1, Whose::nobodys, {}}),
    [](const auto& info) { return info.param.name; });

TEST_P(CityMenus, OfferWhatTheRoomAllows) {
    enter();
    tapCity(player, cityOf(GetParam().whose));
    std::vector<std::string> seen;
    for (const auto* button :
         {"btn_intocity", "btn_attack", "btn_detect", "btn_intelligence", "btn_set_defences", "btn_affairs"})
        if (player.sees(button)) seen.push_back(button);
    EXPECT_EQ(seen, GetParam().buttons);
    EXPECT_TRUE(player.sees("Text_levelTip"));
}

// Nothing on the screen may lie over a city wherever the map is moved, nor another city; nor over what can be done
// there.
TEST(CityMenu, EveryCityCanBeReached) {
    for (const int mode : {GameMode::NORMAL, GameMode::LYC}) {
        Player player;
        player.enterRoom(mode);
        auto& map = the<LayerAreaMap>();
        for (const auto& [cid, city] : map.cities()) {
            tell(CentreOn{cid});
            player.tapAt(map.ui["node_map"].toScene(city.place()));
            EXPECT_EQ(map.selectCity, cid) << city.config_city.name;
            SCOPED_TRACE(city.config_city.name);
            player.wait(.2f);
            if (player.sees("btn_detect")) player.tap("btn_detect").tap("btn_no");
        }
    }
}

// Wherever on the screen the city is.
TEST(CityMenu, NothingLiesOverWhatCanBeDone) {
    Player player;
    player.enterRoom();
    auto& map = the<LayerAreaMap>();
    for (const auto& [cid, city] : map.cities()) practice::give(player.room(), cid, player.me().uid);
    player.settle();
    const auto screen = Stage::design();
    int tapped = 0;
    for (const int middle : {10014, 10037, 10046}) {
        tell(CentreOn{middle});
        for (const auto& [cid, city] : map.cities()) {
            const Vec at = map.ui["node_map"].toScene(city.place());
            if (!Rect{0, 0, screen.width, screen.height}.contains(at)) continue;
            const auto hit = Touches::under(Stage::scene(), at);
            if (hit.empty() || hit.front().get() != &map.ui["node_map"]) continue;
            player.tapAt(at).wait(.3f);
            ASSERT_EQ(map.selectCity, cid) << city.config_city.name;
            EXPECT_TRUE(player.reaches("btn_intocity") && player.reaches("btn_attack")) << city.config_city.name;
            ++tapped;
        }
    }
    EXPECT_GT(tapped, 10);
}

namespace {
// Has a city in the middle of the land.
struct Landlord : Player {
    explicit Landlord(int mode = GameMode::NORMAL) {
        enterRoom(mode);
        practice::give(room(), cid, me().uid);
        settle();
    }
    Vec place() const { return map.cities().at(cid).place(); }
    Vec onScreen() const { return map.ui["node_map"].toScene(place()); }
    // Whether it is chosen now: something may lie over it there.
    bool choose() {
        tapAt(onScreen()).wait(.5f);
        return map.selectCity == cid;
    }

    static constexpr int cid = 10037;
    LayerAreaMap& map = the<LayerAreaMap>();
};
}  // namespace

// The purse is so low that it fits between a button's edge and its middle.
TEST(CityMenu, ItsButtonsLieBesideThePurseNotUnderIt) {
    Landlord player;
    for (float fromTop = 60; fromTop < 260; fromTop += 10) {
        player.map.centreOn(player.place() - Vec{0, Stage::design().height / 2 - fromTop});
        if (!player.choose()) continue;
        player.waitUntil([&] { return !player.sees("pnl_news"); }, "the end of the news", 60);
        for (const auto* name : {"btn_intocity", "btn_attack"}) {
            const auto& button = player.widget(name);
            for (const float y : {.1f, .3f, .5f, .7f, .9f}) {
                const auto at = button.toScene({button.width() / 2, button.height() * y});
                const auto front = Touches::under(Stage::scene(), at).front();
                EXPECT_EQ(front.get(), &button) << front->name() << " over " << name << " " << fromTop;
            }
        }
        tell(TargetChosen{});
    }
}

// There are four buttons then, and there has to be room for all of them. The others stay under the player's finger
// unless the map has to move.
TEST(CityMenu, AnAffairThatComesMeanwhileCanBeDecided) {
    Landlord player(GameMode::EMPEROR);
    int moved = 0;
    for (const float x : {-450.f, 0.f, 450.f})
        for (const float y : {-150.f, 0.f, 150.f}) {
            SCOPED_TRACE(std::to_string(x) + ", " + std::to_string(y));
            player.map.centreOn(player.place() + Vec{x, y});
            if (!player.choose()) continue;
            const auto places = [&] {
                std::vector<Vec> all{player.map.ui["node_map"].position()};
                for (const auto* name : {"btn_intocity", "btn_attack", "btn_set_defences"})
                    all.push_back(player.widget(name).toScene({}));
                return all;
            };
            const auto before = places();
            player.me().push("City@government", GovernmentEvent{.id = 1, .cid = player.cid, .govid = 1});
            player.settle().wait(.5f);
            for (const auto* name : {"btn_affairs", "btn_intocity", "btn_attack", "btn_set_defences"})
                EXPECT_TRUE(player.reaches(name)) << name;
            const auto after = places();
            if (after.front() == before.front()) {
                EXPECT_EQ(after, before);
            } else {
                ++moved;
            }
            the<Cities>().MyGovernments.clear();
        }
    EXPECT_LT(moved, 3) << "there is room nearly everywhere";
}

TEST(CityMenu, AGeneralWhoArrivesIsListedWhereHeCanBeRead) {
    Landlord player;
    const auto away = player.me().the<practice::Army>().generals.begin()->second;
    auto arrived = away;
    arrived.cid = player.cid;
    arrived.pos = 1;
    const auto screen = Stage::design();
    for (const float x : {-450.f, 0.f, 450.f}) {
        player.map.centreOn(player.place() + Vec{x, 0});
        ASSERT_TRUE(player.choose());
        practice::update(player.me(), arrived);
        player.settle().wait(.5f);
        const auto& list = player.widget("pnl_info");
        for (const float side : {.05f, .95f}) {
            const Vec at = list.toScene({list.width() * side, list.height() / 2});
            EXPECT_TRUE((Rect{0, 0, screen.width, screen.height}.contains(at))) << x;
            EXPECT_EQ(Touches::under(Stage::scene(), at).front()->name(), "node_map") << x;
        }
        practice::update(player.me(), away);
        player.settle();
    }
}

// Near an edge the map moves, to make room. Something else lies under the finger then.
TEST(CityMenu, TheSecondOfTwoHastyTapsChoosesNoOtherCity) {
    Landlord player;
    auto& map = player.map;
    int moved = 0;
    for (const float x : {-600.f, -450.f, 0.f, 450.f, 600.f}) {
        map.centreOn(player.place() + Vec{x, 0});
        const auto before = map.ui["node_map"].position();
        const Vec at = player.onScreen();
        if (at.x < 0 || at.x > Stage::design().width) continue;
        player.wait(.5f).tapAt(at);
        if (map.selectCity != player.cid) continue;  // something lies over it there
        player.tapAt(at).tapAt(at);
        EXPECT_EQ(map.selectCity, player.cid) << x;
        moved += map.ui["node_map"].position() != before;
    }
    EXPECT_GT(moved, 0);
}

TEST(CityMenu, NoAffairOutlastsItsContest) {
    Player player;
    player.enterRoom(GameMode::EMPEROR).settle();
    constexpr int elsewhere = 10001;  // nobody tells of it when the player leaves
    for (int i = 0; i < 2; ++i) player.me().push("City@government", {{"id", 1}, {"cid", elsewhere}, {"govid", 1}});
    player.settle();
    EXPECT_EQ(the<Cities>().MyGovernments.at(elsewhere).size(), 1u) << "it was told twice";
    player.enterRoom(GameMode::WGEMPEROR).settle();
    EXPECT_TRUE(the<Cities>().MyGovernments.empty());
}

TEST(CityMenu, ScoutsArePaidOnceTheyAreBack) {
    Player player;
    player.enterRoom();
    const int cid = homeOf(player, player.meet("仲謀").uid);
    player.settle();
    const auto food = the<RoleState>().uinfo.food;
    const auto& purse = player.me().the<practice::RoomPurse>();

    player.server().refuseOnce("Map@detect");
    tapCity(player, cid).tap("btn_detect").tap("btn_yes").waitFor("伺服器繁忙");
    EXPECT_EQ(the<RoleState>().uinfo.food, food);

    player.server().world.the<practice::Delivery>().balances = true;
    player.tap("btn_detect").tap("btn_yes").waitFor("敵情");
    player.settle();
    EXPECT_EQ(the<RoleState>().uinfo.food, food - 10'000) << "the server tells what is left, too";
    EXPECT_EQ(purse.food, food - 10'000);
    EXPECT_EQ(player.read("Text_ScoutTime"), "您於0分鐘前偵查獲得的敵情如下：");
    player.tap("btn_close").frame();
    EXPECT_FALSE(player.sees("btn_intelligence")) << "the city isn't chosen any more";
    tapCity(player, cid).frame();
    EXPECT_TRUE(player.sees("btn_intelligence"));
}

// A thumb may rest on the map, whatever comes.
TEST(CityMenu, WhatCoversTheMapEndsTheTouchesOnIt) {
    Player player;
    player.enterRoom();
    auto& map = the<LayerAreaMap>();
    const int cid = homeOf(player);
    struct Cover {
        const char* name;
        std::function<void()> comes, goes;
    };
    const Cover covers[] = {
        {"a dialog", [&] { the<SceneMain>().showDialog<DlgTroops>(cid); }, [] { the<SceneMain>().closeDialogs(); }},
        {"a question", [] { the<SceneMain>().showDialogAlertYesNo("甲"); }, [&] { player.tap("btn_no"); }},
        {"the city", [&] { tell(EnterCity{cid}); }, [] { tell(LeaveCity{}); }},
        {"a battle", [] { tell(WatchBattle{.id = 7}); }, [&] { tell(CentreOn{cid}); }}};
    for (const auto& [name, comes, goes] : covers) {
        tell(CentreOn{cid});
        player.settle().wait(.5f);
        player.press(map.ui["node_map"].toScene(map.cities().at(cid).place()), 1).frame();
        comes();
        player.settle().frame();
        goes();
        player.settle().frame().release(1).frame();
        EXPECT_EQ(map.selectCity, 0) << name;
    }
}

TEST(CityMenu, ARefusedPlayerStaysOutside) {
    Player player;
    player.enterRoom();
    player.server().refuseOnce("City@getResource");
    tapCity(player, homeOf(player)).tap("btn_intocity").waitFor("伺服器繁忙");
    EXPECT_TRUE(player.frame().sees("pnl_map") && !player.sees("pnl_city"));
    tapCity(player, homeOf(player)).tap("btn_intocity");
    EXPECT_TRUE(player.settle().frame().sees("pnl_city"));
}

TEST(CityMenu, FollowsWhatHappensToTheCity) {
    Player player;
    player.enterRoom();
    const auto rival = player.meet("仲謀").uid;
    const int cid = homeOf(player);
    player.settle();
    tapCity(player, cid);
    practice::give(player.room(), cid, rival);
    player.settle().wait(.5f);
    EXPECT_TRUE(player.sees("btn_detect") && !player.sees("btn_intocity"));
}

TEST(CityMenu, ABattleIsWatchedAtATap) {
    Player player;
    player.enterRoom();
    auto city = *player.room().the<practice::RoomMap>().cities.find(homeOf(player));
    tapCity(player, city.cid);
    city.battleId = 7;
    practice::update(player.room(), city);
    player.settle().frame();
    EXPECT_FALSE(player.sees("btn_attack")) << "nobody leaves it now";
    std::optional<WatchBattle> wished;
    hear(*the<LayerAreaMap>().view, [&](const WatchBattle& battle) { wished = battle; });
    tapCity(player, city.cid);
    ASSERT_TRUE(wished);
    EXPECT_EQ(wished->id, 7);
    EXPECT_TRUE(wished->live);
}
