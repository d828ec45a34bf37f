#include "game/cities/DlgCityInfo.h"
#include "game/cities/DlgUseFlag.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/records/nobody.h"
#include "game/store/words/names.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "tests/game/cities/Mayor.h"

namespace {
constexpr int warFlag = 604;

// Holds three cities.
struct Governor : Mayor {
    explicit Governor(int mode = GameMode::NORMAL) : Mayor(mode) {
        int wanted = 2;
        for (const int next : the<Cities>().getCfgCityInfoByCid(cid())->relation)
            if (wanted-- > 0) practice::give(room(), next, me().uid);
        settle();
    }
    template <class Dialog>
    Governor& open() {
        Dialog::open(the<ViewGameMain>());
        settle().frame();
        return *this;
    }
    int64_t flags() { return me().the<practice::Belongings>().items.find(warFlag)->amount; }
    int flagged() {
        int count = 0;
        for (const auto& [cid, city] : room().the<practice::RoomMap>().cities) count += city.flag != 0;
        return count;
    }
};

// What can be read there, and which boxes are ticked.
void addWords(const Node& node, std::vector<std::string>& all) {
    if (!node.visible()) return;
    if (const auto* label = dynamic_cast<const Label*>(&node)) all.push_back(label->text());
    if (const auto* button = dynamic_cast<const Button*>(&node)) all.push_back(button->normalPicture());
    for (const auto& child : node.children()) addWords(*child, all);
}
}  // namespace

TEST(CityList, LeadsIntoACityWithoutItsSoldiers) {
    Governor player;
    player.open<DlgCityInfo>();
    const auto name = player.read("scv_city/Text_city");
    EXPECT_FALSE(player.widget("scv_city/Text_city").children().empty()) << "a line under it says that it leads there";
    player.tap("scv_city/pnl_ui");
    player.settle().frame();
    EXPECT_TRUE(player.sees("pnl_city"));
    EXPECT_EQ(player.read("Text_cityName"), name);
    player.tap("btn_cityback").waitFor("scv_city/Text_city");
    player.tap("scv_city/pnl_ui");
    player.settle().frame();
    tell(CentreOn{player.cid()});
    EXPECT_FALSE(player.settle().sees("scv_city/Text_city")) << "it would cover what the player wants to see";
}

// A city is won or lost, something is built there, a mate plants a flag.
TEST(CityList, AnOpenOneShowsWhatAReopenedOneWould) {
    Governor player;
    const auto seen = [](bool flags) {
        std::vector<std::string> all;
        addWords((flags ? the<DlgUseFlag>().ui : the<DlgCityInfo>().ui)["scv_city"], all);
        return all;
    };
    const int next = the<Cities>().getCfgCityInfoByCid(player.cid())->relation.back();
    const std::function<void()> events[] = {
        [&] { practice::give(player.room(), next, player.me().uid); },
        [&] {
            player.build(1, 20'003);
            player.me().push("City@upRes", player.buildings().back());
        },
        [&] {
            auto city = *player.room().the<practice::RoomMap>().cities.find(player.cid());
            city.flag = 1;
            practice::update(player.room(), city);
        },
        [&] { practice::give(player.room(), next, nobody); },
    };
    const auto open = [&](bool flags) {
        the<SceneMain>().closeAllDialog();
        flags ? player.open<DlgUseFlag>() : player.open<DlgCityInfo>();
    };
    for (const bool flags : {false, true})
        for (const auto& event : events) {
            open(flags);
            event();
            player.settle().frame();
            const auto followed = seen(flags);
            open(flags);
            EXPECT_EQ(followed, seen(flags));
        }
}

TEST(CityList, HasTheCityThatIsWonWhileItsAnswerIsOnTheWay) {
    Governor player;
    const int next = the<Cities>().getCfgCityInfoByCid(player.cid())->relation.back();
    player.server().world.the<practice::Delivery>() = {.answersLate = 1};
    DlgCityInfo::open(the<ViewGameMain>());
    player.waitUntil([&] { return player.server().calls("City@getBuildInfo") > 0; }, "the call");
    practice::give(player.room(), next, player.me().uid);
    player.wait(3).frame();
    EXPECT_TRUE(player.sees("scv_city/" + cityName(next)));
}

// An answer that is on its way already lacks what changes now.
TEST(CityList, AsksOnceForWhatChangesTogetherAndOnceMoreForTheRest) {
    Governor player;
    player.open<DlgCityInfo>();
    const auto asked = [&] { return player.server().calls("City@getBuildInfo"); };
    const int before = asked();
    const auto grow = [&](int level) {
        auto cities = Json::array();
        for (const auto& [cid, city] : the<Cities>().citysInfo)
            if (isHeld(cid)) cities.push_back({{"cid", cid}, {"rid", city.rid}, {"level", level}});
        player.me().push("Map@upCitys", cities);
    };
    grow(4);
    player.settle();
    EXPECT_EQ(asked(), before + 1);

    player.server().world.the<practice::Delivery>() = {.answersLate = .5};
    grow(5);
    player.waitUntil([&] { return asked() == before + 2; }, "the call");
    grow(6);
    grow(7);
    player.wait(3);
    EXPECT_EQ(asked(), before + 3);
}

TEST(CityList, NoArmyCanBeSentOutFromIt) {
    Governor player;
    player.open<DlgCityInfo>();
    player.tap("btn_arm").tap("scv_city/pnl_ui").frame();
    EXPECT_TRUE(player.sees("btn_DI"));
    EXPECT_FALSE(player.sees("btn_march") || player.sees("btn_carry"));
}

TEST(CityList, TellsOfTheWoundedAsTheyHealByParts) {
    Governor player;
    the<RoleState>().uinfo.office = player.me().role().office = 7;
    player.share().hurtArmy = Headcount(12.5);
    practice::updateGarrison(player.room(), player.share());
    player.open<DlgCityInfo>();
    player.tap("btn_arm").frame();
    EXPECT_TRUE(player.sees("12.5"));
}

TEST(CityList, CountsNoSoldiersOfALostCity) {
    Governor player;
    player.open<DlgCityInfo>();
    EXPECT_NE(player.read("lb_cityNum"), "0");
    for (const auto& [cid, city] : Table(player.room().the<practice::RoomMap>().cities))
        if (city.uid == player.me().uid) practice::give(player.room(), cid, nobody);
    player.settle().frame();
    EXPECT_EQ(player.read("lb_cityNum"), "0");
    EXPECT_FALSE(player.sees("scv_city/pnl_ui"));
}

TEST(CityList, ACityThatFallsOnTheWayIntoItIsntEntered) {
    Governor player;
    player.server().world.the<practice::Delivery>() = {.answersLate = 1};
    tell(EnterCity{.cid = player.cid()});
    player.waitUntil([&] { return player.server().calls("City@getResource") > 0; }, "the call");
    practice::give(player.room(), player.cid(), nobody);
    player.waitFor("當前城池不再屬於您");
    EXPECT_FALSE(player.sees("pnl_city"));
}

TEST(WarFlags, AsManyAsThePlayerHasArePlantedAtOnce) {
    Governor player;
    player.hold(warFlag, 2).enter();
    player.open<DlgUseFlag>();
    const auto tick = [&](int row) {
        player.tapAt(player.widget("scv_city").toScene({800, 360 - 53 * (float(row) + .5f)}));
    };
    player.tap("btn_sure").waitFor("請勾選城池");
    for (const int row : {0, 1, 2}) tick(row);
    EXPECT_TRUE(player.sees("軍旗不足"));

    player.server().refuseOnce("City@useFlg");
    player.tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 0);
    EXPECT_EQ(the<Bag>().getItemById(warFlag).amount, 2);
    player.tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 2);
    EXPECT_EQ(player.flags(), 0);
    EXPECT_EQ(the<Bag>().getItemById(warFlag).amount, 0);
    tick(0);
    EXPECT_TRUE(player.sees("該城池已有軍旗"));
}

TEST(WarFlags, StandInAMatesCityToo) {
    Governor player(GameMode::EMPEROR);
    auto& mate = player.meet("友");
    for (const auto& [cid, city] : Table(player.room().the<practice::RoomMap>().cities))
        if (city.uid == player.me().uid) practice::give(player.room(), cid, mate.uid);
    player.hold(warFlag, 1).settle();
    player.open<DlgUseFlag>();
    player.tap("btn_choose").tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 1);
}
