#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "game/entry/ViewLoadData.h"
#include "game/home/MainView.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Diplomacy.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "practice/Delivery.h"
#include "tests/Match.h"
#include "tests/changes.h"

namespace {
// What the player can know: nobody tells him what others' cities hold.
Json known() {
    const auto& user = the<RoleState>();
    const auto& roads = the<Roads>();
    const auto& cities = the<Cities>().citysInfo;
    auto garrisons = the<Cities>().garrisons;
    for (const auto& [cid, city] : cities)
        if (!user.isSelf(city.uid) && !user.isAlliance(city.uid) && !user.isSelfCamp(city.camp)) garrisons.erase(cid);
    return {{"role", user.uinfo},
            {"cities", cities},
            {"garrisons", garrisons},
            {"shares", the<Cities>().CampRoleCity},
            {"lords", the<Lords>().rolesInfo},
            {"camps", the<Lords>().Camps},
            {"marches", roads.roomTeams},
            {"battles", roads.MyBattleTeams},
            {"scouts", roads.detectInfo},
            {"generals", the<Generals>().generalsInfo},
            {"the ally's", the<Generals>().allianceGeneralsInfo},
            {"the mates'", the<Generals>().MyCampGenerals},
            {"offered", the<Diplomacy>().in_alliance()},
            {"items", the<Bag>().items}};
}
}  // namespace

TEST(Push, AfterAnyEventsTheStoreIsAsIfLoadedAnew) {
    for (const int mode : {GameMode::NORMAL, GameMode::EMPEROR, GameMode::LYC})
        for (const unsigned seed : {1, 2, 3}) {
            SCOPED_TRACE("mode " + std::to_string(mode) + ", seed " + std::to_string(seed));
            Player player;
            player.logIn();
            Match match(player.server().world, mode, seed);
            load(player);
            player.settle();
            for (int i = 0; i < 500; ++i) match.anEvent();
            player.settle();
            const auto told = known();
            load(player);
            player.settle();
            EXPECT_EQ(changes(told, known()), Json::array());
        }
}

TEST(Push, CountsThoughAnOlderAnswerOfTheLoadingComesAfterIt) {
    Player player;
    player.enterRoom();
    const auto rival = player.meet("伯符").uid;
    const int city = practice::freeMainCity(player.room().the<practice::RoomMap>());
    const int asked = player.server().calls("Map@getRoomCity");
    player.server().world.the<practice::Delivery>().answersLate = .2;
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitUntil([&] { return player.server().calls("Map@getRoomCity") > asked; }, "the call");
    practice::give(player.room(), city, rival);
    player.waitFor("img_mapinfo");
    EXPECT_EQ(cityOf(city).uid, rival);
}

TEST(Push, LightsADotOnlyIfNoDialogTellsThePlayer) {
    struct Lobby : MainView {
        void loadLayout() override { view = make<Node>(); }
        void onCreate() override {
            hear([this](const CountryApplication&) { return ++dots > 0; });
            hear([this](const PlayerChanged&) { ++drawn; });
        }
        void onShow() {}
        int dots = 0, drawn = 0;
    };
    struct DlgApplicants : Dlg {
        DlgApplicants() : Dlg("DlgNotice.csb") {}
        void onCreate() override {
            hear([](const CountryApplication&) { return true; });
            hear([this](const PlayerChanged&) { ++drawn; });
        }
        void onShow() {}
        int drawn = 0;
    };
    Player player;
    const auto& lobby = the<SceneMain>().showView<Lobby>();
    handlePush("Country@apply", {{"uid", 5}});
    EXPECT_EQ(lobby.dots, 1);
    the<SceneMain>().showDialog<DlgApplicants>();
    handlePush("Country@apply", {{"uid", 6}});
    EXPECT_EQ(lobby.dots, 1);
    handlePush("Role@upInfo", {{"money", 6}});
    EXPECT_EQ(lobby.drawn, 1) << "what is only drawn concerns all";
    EXPECT_EQ(the<DlgApplicants>().drawn, 1);
    the<DlgApplicants>().onClose();
    handlePush("Country@apply", {{"uid", 7}});
    EXPECT_EQ(lobby.dots, 2);
}

TEST(Push, ARoomsCopperIsItsOwn) {
    Player player;
    auto& role = the<RoleState>().uinfo;
    const auto after = [&](int64_t rid) {
        role = from<RoleRecord>({{"uid", 1}, {"rid", rid}, {"coin", 7}});
        handlePush("Role@upInfo", {{"coin", 500}, {"money", 30}});
        return std::pair(role.coin, role.money);
    };
    EXPECT_EQ(after(0), std::pair(500l, 30l));
    EXPECT_EQ(after(5), std::pair(7l, 30l));
    handlePush("Role@output", {{"coin", 600}});
    EXPECT_EQ(role.coin, 600);
    the<RoleState>().in_watch = true;
    handlePush("Role@output", {{"coin", 700}});
    EXPECT_EQ(role.coin, 600) << "the player looks at another room";
}

TEST(Push, ALoginElsewhereIsWhateverIsntFalse) {
    Player player;
    for (const auto& [data, elsewhere] : std::vector<std::pair<Json, bool>>{
             {true, true}, {{{"sid", 3}}, true}, {"3", true}, {0, true}, {false, false}, {Json(), false}}) {
        the<GameSocket>().onBeKickedOut(false);
        handlePush("Home@login", data);
        EXPECT_EQ(the<GameSocket>().wasKickedOut(), elsewhere) << data.dump();
    }
}
