#include <filesystem>
#include <fstream>
#include <regex>

#include "game/endings/DlgGameOverSimple.h"
#include "game/room/ViewGameMain.h"
#include "game/store/formulas/growth.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/rules/chests.h"
#include "practice/rules/contest.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"
#include "practice/rules/friends.h"
#include "practice/tables.h"
#include "tests/Guest.h"
#include "tests/Happenings.h"
#include "tests/Match.h"
#include "tests/Tour.h"
#include "tests/game/map/OnMap.h"
#include "tests/notes.h"

namespace {
constexpr int day = 86'400;

// A lord who has something of everything, and knows people.
struct Traveller : Guest {
    Traveller() : Guest(9), happenings(me()) {
        auto& lord = me().role();
        lord.level = 60;
        lord.winTimes = 9;
        lord.money = lord.ug = 1'000'000;
        for (const auto& [id, item] : practice::tables().cfg_item)
            if (id > Item::horse) practice::grant(me(), {{id, 20}});
        for (const auto& [kind, chest] : practice::tables().cfg_victorybox) practice::giveChest(me(), kind);
        constexpr size_t forCorps = 60;
        auto& generals = me().the<practice::Army>().generals;
        for (const auto& [gid, kind] : practice::tables().cfg_general)
            if (generals.size() < forCorps && !generals.find(gid))
                generals.add({.id = gid, .gid = gid, .uid = me().uid, .level = 30});
        constexpr size_t enough = 8;
        Awards armour;
        for (const auto& [id, equip] : practice::tables().cfg_equip)
            if (armour.size() < enough) armour.push_back({id, 2});
        practice::grant(me(), armour);
        for (const auto* name : {"伯符", "仲謀", "興霸"}) {
            auto& other = meet(name);
            other.role().office = lord.office;
            practice::askForFriendship(other, me());
            if (name != std::string("興霸")) practice::askForFriendship(me(), other);
        }
    }

    void beInLobby() {
        if (me().role().rid) ask({"Map@quitRoom"});
        if (!the<SceneMain>().shows<ViewContinue>()) reachLobby();
        if (sees("btn_back")) tap("btn_back");
    }
    void play(int mode) {
        if (match && me().role().rid && the<SceneMain>().shows<ViewGameMain>()) return;
        if (!match || !me().role().rid) match.emplace(server().world, mode, 7);
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the map");
    }
    // His match has ended, and he is told how. He is told again when he closes that and wants to leave.
    void end(int mode, bool won) {
        if (me().role().rid && the<SceneMain>().shows<ViewGameMain>())
            return the<SceneMain>().showDialog<DlgGameOverSimple>(false);
        enterRoom(mode).settle();
        const auto now = server().world.now();
        if (mode == GameMode::EMPEROR) contest().record = {me().role().rid, now - 3, now - 2, now - 1, 0};
        const auto& rival = meet("敵" + std::to_string(++matches));
        if (!won) meet("友" + std::to_string(matches));
        practice::giveUp(room(), won ? rival.uid : me().uid);
        waitUntil([] { return !dialogsInSight().empty(); }, "the end");
    }
    int home() {
        const auto& map = room().the<practice::RoomMap>();
        for (const auto& [cid, city] : map.cities)
            if (city.camp == me().role().camp) return cid;
        return 0;
    }
    // A good deal of it, but he keeps the city where he began.
    void inTheRoom() {
        constexpr int much = 12;
        if (!match) return;
        const int before = home();
        for (int i = 0; i < much; ++i) match->anEvent();
        if (before && before != home()) practice::give(room(), before, me().uid);
    }

    std::optional<Match> match;
    int matches = 0;  // that have ended
    Happenings happenings;
};

// What these open is the same everywhere.
const std::set<std::string> asInLobby{
    "btn_bag",        "btn_juxianguan", "btn_guess",        "btn_achievement", "btn_friend",     "img_playerhead",
    "btn_set",        "btn_activity",   "btn_rank",         "btn_kefu",        "btn_platchange", "pnl_chat",
    "scv_chat",       "btn_shop",       "btn_mshop",        "btn_market",      "btn_add",        "btn_vip",
    "btn_chargegift", "btn_areaact",    "btn_limitRecruit", "btn_festival",    "btn_onecharge",  "btn_tavern"};

struct Place {
    const char* name;
    size_t shares;
    void (*arrange)(Traveller& lord);
    void (*start)(Traveller& lord);
    bool days = true;                  // whether it is still there on the next one
    std::set<std::string> doors = {};  // none: all but those that the lobby has, too
};

bool isDoorOf(const Place& place, const std::string& button, size_t before) {
    if (!before && !place.doors.empty()) return place.doors.contains(button);
    return place.name == std::string("Lobby") || !asInLobby.contains(button);
}

// ---- What has happened before

void nothing(Traveller&) {}

void ripen(Traveller& lord) {
    for (const auto& [gid, general] : lord.me().the<practice::Army>().generals)
        lord.me().the<practice::Army>().generals.find(gid)->star = growth::mostStars;
}

void announceContest(Traveller& lord) {
    const auto now = lord.now();
    const auto rid = practice::openRoom(lord.server().world, GameMode::EMPEROR, 1).rid;
    lord.contest().record = {rid, now - 1, now + day, now + 4 * day, 0, now + 2 * day, now + 3 * day};
}

void signUp(Traveller& lord) {
    announceContest(lord);
    lord.ask({"Emperor@apply"});
    lord.contest().soldiers[lord.me().uid] = practice::enoughForALord;
    lord.server().world.ahead += day + 100;
}

void beginContest(Traveller& lord) {
    announceContest(lord);
    lord.server().world.ahead += 4 * day + 100;
}

void waitForSaturday(Traveller& lord) {
    constexpr int64_t saturday = 1'700'274'600;  // 10:30 in China
    lord.server().world.ahead += double(saturday - lord.now());
    lord.contest().record.applySts = saturday + 9 * day;
}

void found(Traveller& lord) { practice::found(lord.me(), "新國"); }
void unite(Traveller& lord) { lord.me().role().office = offices::emperor; }

// ---- Where he is

void lobby(Traveller& lord) { lord.beInLobby(); }
template <int mode>
void map(Traveller& lord) {
    lord.play(mode);
}
template <int mode>
void cityMenu(Traveller& lord) {
    lord.play(mode);
    if (!lord.sees("btn_intocity")) tapCity(lord, lord.home());
}
void city(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    if (!lord.sees("btn_cityback")) tell(EnterCity{.cid = lord.home()});
}
void weekend(Traveller& lord) {
    lord.beInLobby();
    lord.chooseRoom().turnToLastCard().tap("btn_left").wait(.5f);
}
void onlooker(Traveller& lord) {
    if (!the<RoleState>().in_watch) lord.watchRoom();
}
template <int mode, bool won>
void end(Traveller& lord) {
    lord.end(mode, won);
}

const Place places[] = {
    {"Lobby", 8, nothing, lobby},
    {"Map", 4, ripen, map<GameMode::NORMAL>},
    {"CityMenu", 1, nothing, cityMenu<GameMode::NORMAL>},
    {"City", 6, nothing, city},
    {"Camp", 2, nothing, map<GameMode::EMPEROR>},
    {"CampCity", 1, nothing, cityMenu<GameMode::WGEMPEROR>},
    {"Luoyang", 1, nothing, map<GameMode::LYC>},
    {"Onlooker", 1, nothing, onlooker},
    {"SignUp", 1, announceContest, lobby, false, {"btn_emperor"}},
    {"Halls", 1, signUp, lobby, false, {"btn_emperor"}},
    {"Bets", 1, beginContest, lobby, false, {"btn_emperor", "btn_goToGuess"}},
    {"Weekend", 1, waitForSaturday, weekend, false, {"btn_go"}},
    {"Market", 1, nothing, map<GameMode::NORMAL>, true, {"btn_market"}},
    {"Ruler", 1, found, lobby, true, {"img_playerhead"}},
    {"Founder", 1, unite, lobby},
    {"Defeat", 1, nothing, end<GameMode::NORMAL, false>},
    {"Victory", 1, nothing, end<GameMode::NORMAL, true>},
    {"LostContest", 1, nothing, end<GameMode::EMPEROR, false>},
    {"LostWeekend", 1, nothing, end<GameMode::WGEMPEROR, false>},
};

// These show nothing that the server could change: what stands before the login, and errors.
const std::set<std::string> showNoNews{"DlgError", "DlgLoginLocal", "DlgNotice", "DlgServerSelect", "DlgWaitForServer"};

const std::string finished = "finished ";

struct Share {
    const Place* place;
    size_t number;
};
std::string nameOf(const Share& share) { return share.place->name + std::to_string(share.number + 1); }

std::vector<Share> allShares() {
    std::vector<Share> all;
    for (const auto& place : places)
        for (size_t i = 0; i < place.shares; ++i) all.push_back({&place, i});
    return all;
}

struct Tours : testing::TestWithParam<Share> {};
}  // namespace

INSTANTIATE_TEST_SUITE_P(Through, Tours, testing::ValuesIn(allShares()),
                         [](const auto& share) { return nameOf(share.param); });

TEST_P(Tours, FindNothingOlderThanTheStore) {
    const auto& [place, number] = GetParam();
    Traveller lord;
    place->arrange(lord);
    Tour::Events events = {{"much has happened", [&](unsigned seed) {
                                lord.happenings.all(seed);
                                lord.inTheRoom();
                            }}};
    if (place->days) events.push_back({"a new day", [&](unsigned) { lord.server().world.ahead += day; }});
    Tour tour(
        lord, place->name, [&] { place->start(lord); },
        [place](const auto& button, size_t before) { return isDoorOf(*place, button, before); }, events);
    tour.take(number, place->shares);
    EXPECT_FALSE(tour.met.empty()) << "no door led to a dialog";
    for (const auto& name : tour.met) note(name);
    note(finished + testing::UnitTest::GetInstance()->current_test_info()->name());
}

namespace {
// The classes of dialogs in the game's sources from which no other is derived.
std::set<std::string> allDialogs() {
    const auto sources = std::filesystem::path(__FILE__).parent_path() / "../../../src/game";
    const std::regex heading(R"(class (\w+) : public (\w+))");
    std::map<std::string, std::string> bases;
    for (const auto& file : std::filesystem::recursive_directory_iterator(sources)) {
        std::ifstream text(file.path());
        for (std::string line; file.path().extension() == ".h" && std::getline(text, line);)
            if (std::smatch found; std::regex_search(line, found, heading)) bases[found[1]] = found[2];
    }
    std::set<std::string> dialogs;
    for (const auto& [name, base] : bases) {
        auto root = base;
        while (root != "Dlg" && bases.contains(root)) root = bases[root];
        if (root == "Dlg") dialogs.insert(name);
    }
    for (const auto& [name, base] : bases) dialogs.erase(base);
    return dialogs;
}
}  // namespace

// So that a new one can't be forgotten.
TEST(AtLast, DISABLED_EveryDialogHasBeenVisited) {
    const auto known = allNotes();
    const auto tours = std::ranges::count_if(known, [](const auto& line) { return line.starts_with(finished); });
    if (size_t(tours) < allShares().size()) return;  // only some of them were taken
    for (const auto& dialog : allDialogs())
        EXPECT_TRUE(known.contains(dialog) || showNoNews.contains(dialog)) << dialog << " was never open";
}
