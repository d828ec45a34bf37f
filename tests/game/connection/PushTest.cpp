#include <random>

#include "game/connection/push.h"
#include "game/entry/loadSteps.h"
#include "game/scene/MainView.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "tests/Player.h"

namespace {
// What happens in a room of six lords, one of whom is the player.
class Match {
public:
    Match(practice::World& world, int mode, unsigned seed) : world(world), random(seed) {
        while (world.players.size() < 6) world.addPlayer();
        for (auto& [uid, lord] : world.players)
            if (!lord.the<practice::Army>().generals.size()) {
                lord.role().uid = uid;
                practice::endow(lord);
            }
        room = &practice::openRoom(world, mode, 1);
        for (auto& [uid, lord] : world.players) practice::enter(*room, lord);
    }

    void anEvent() {
        static constexpr void (Match::*events[])() = {
            &Match::aCityFalls,       &Match::aCityGrows,   &Match::aGarrisonChanges,
            &Match::aGeneralChanges,  &Match::armiesMarch,  &Match::aScoutReturns,
            &Match::alliesMeetOrPart, &Match::powersChange, &Match::aPlayerEarns};
        (this->*events[number(std::size(events))])();
    }

private:
    using Lord = practice::Player;

    int number(size_t below) { return int(std::uniform_int_distribution<size_t>(0, below - 1)(random)); }
    auto& any(auto& table) { return std::next(table.begin(), number(table.size()))->second; }
    practice::RoomMap& map() { return room->the<practice::RoomMap>(); }

    void aCityFalls() { practice::give(*room, any(map().cities).cid, number(9) ? any(world.players).uid : -1); }

    void aCityGrows() {
        auto city = any(map().cities);
        city.level = 1 + number(5);
        city.flag = number(2);
        city.battleId = number(3);
        practice::update(*room, city);
    }

    void aGarrisonChanges() {
        auto garrison = any(any(map().garrisons));
        garrison.reserve = number(1'000'000);
        garrison.hurtArmy = number(100'000);
        garrison.auto_ = number(2);
        practice::updateGarrison(*room, garrison);
    }

    // In one of his lord's cities, with soldiers from there.
    void aGeneralChanges() {
        auto& lord = any(world.players);
        const auto* role = map().roles.find(lord.uid);
        const auto cid = any(map().cities).cid;
        const auto* garrison = map().garrisons.find(cid, role->position);
        if (!garrison || map().cities.find(cid)->camp != role->camp) return;
        auto general = any(lord.the<practice::Army>().generals);
        const bool battle = number(2);
        general.cid = cid;
        general.level = 1 + number(80);
        general.armynum = number(size_t(general.armynum + (battle ? 0 : garrison->reserve / 100) + 1));
        practice::update(lord, general, battle);
    }

    void armiesMarch() {
        auto& marches = map().marches;
        const int what = marches.size() ? number(4) : 0;
        if (what == 0)
            return practice::update(*room, from<MarchRecord>({{"id", world.newId()},
                                                              {"rid", room->rid},
                                                              {"uid", any(world.players).uid},
                                                              {"cid", any(map().cities).cid},
                                                              {"tarcid", any(map().cities).cid}}));
        auto march = any(marches);
        if (what == 1) return practice::end(*room, march);
        march.state = MarchRecord::fighting;
        march.ets = world.now() + number(600);
        practice::update(*room, march);
    }

    void aScoutReturns() {
        if (map().mode != GameMode::NORMAL) return;  // the contests load no reports
        practice::update(*room, from<ScoutRecord>({{"id", world.newId()},
                                                   {"rid", room->rid},
                                                   {"uid", any(world.players).uid},
                                                   {"tarcid", 10001 + number(10)},
                                                   {"general", "10001,500,12;10002,300,7"},
                                                   {"reserve", number(1'000'000)}}));
    }

    void alliesMeetOrPart() {
        auto &one = any(world.players), &other = any(world.players);
        if (map().mode != GameMode::NORMAL || &one == &other) return;
        if (one.role().alliance) return practice::endAlliance(one);
        if (other.role().alliance) return;
        practice::update(*room,
                         from<AllianceRecord>(
                             {{"id", world.newId()}, {"owner", one.uid}, {"other", other.uid}, {"state", number(2)}}));
    }

    void powersChange() {
        auto& role = any(map().roles);
        role.power = world.player(role.uid).role().power = number(100'000);
        room->push("Map@upPowers", Json::array({{{"uid", role.uid}, {"power", role.power}}}));
    }

    void aPlayerEarns() {
        auto& lord = any(world.players);
        lord.role().money += number(100);
        lord.push("Role@upInfo", {{"money", std::to_string(lord.role().money)}});
        auto& stack = any(lord.the<practice::Belongings>().items);
        stack.amount += number(10);
        lord.push("Role@upItem", stack);
    }

    practice::World& world;
    practice::Room* room;
    std::mt19937 random;
};

// The list follows the role, which is among what it asks for.
void load(Player& player) {
    for (size_t i = 0; i < loadSteps(true).size(); ++i)
        if (const auto step = loadSteps(true)[i]; step.call.find('@') != step.call.npos)
            finish(step, player.ask({step.call}));
}

// The answers to what the store has asked by itself come before that of a later call; and so once more.
void settle(Player& player) {
    for (int i = 0; i < 3; ++i) player.ask({"Home@joinLobby"});
}

// What the player can know: nobody tells him what others' cities hold.
Json known() {
    const auto& user = the<UserData>();
    auto cities = user.citysInfo;
    for (auto& [cid, city] : cities)
        if (!user.isSelf(city.uid) && !user.isAlliance(city.uid) && !user.isSelfCamp(city.camp))
            city.reserve = city.hurtArmy = city.auto_ = city.autoNum = city.autoArmy = 0;
    return {{"role", user.uinfo},
            {"cities", cities},
            {"shares", user.CampRoleCity},
            {"lords", user.rolesInfo},
            {"camps", user.Camps},
            {"marches", user.roomTeams},
            {"battles", user.MyBattleTeams},
            {"scouts", user.detectInfo},
            {"generals", user.generalsInfo},
            {"the ally's", user.allianceGeneralsInfo},
            {"the mates'", user.MyCampGenerals},
            {"offered", user.in_alliance},
            {"items", user.items}};
}
}  // namespace

TEST(Push, AnyCourseOfEventsLeavesTheStoreAsLoadingItAnewWould) {
    for (const int mode : {GameMode::NORMAL, GameMode::EMPEROR, GameMode::LYC})
        for (const unsigned seed : {1, 2, 3}) {
            SCOPED_TRACE("mode " + std::to_string(mode) + ", seed " + std::to_string(seed));
            Player player;
            player.logIn();
            Match match(player.server().world, mode, seed);
            load(player);
            settle(player);
            for (int i = 0; i < 500; ++i) match.anEvent();
            settle(player);
            const auto told = known();
            load(player);
            settle(player);
            EXPECT_EQ(Json::diff(told, known()), Json::array());
        }
}

TEST(Push, LightsADotOnlyIfNoDialogTellsThePlayer) {
    struct Lobby : MainView {
        void onCreate() override {
            view = make<Node>();
            hear([this](const CountryApplication&) { return ++dots > 0; });
            hear([this](const PlayerChanged&) { ++drawn; });
        }
        void onShow() {}
        int dots = 0, drawn = 0;
    };
    struct DlgApplicants : Dlg {
        void onCreate() override {
            if (!build("DlgNotice.csb")) return;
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
    auto& role = the<UserData>().uinfo;
    const auto after = [&](int64_t rid) {
        role = from<RoleRecord>({{"uid", 1}, {"rid", rid}, {"coin", 7}});
        handlePush("Role@upInfo", {{"coin", 500}, {"money", 30}});
        return std::pair(role.coin, role.money);
    };
    EXPECT_EQ(after(0), std::pair(500l, 30l));
    EXPECT_EQ(after(5), std::pair(7l, 30l));
    handlePush("Role@output", {{"coin", 600}});
    EXPECT_EQ(role.coin, 600);
}
