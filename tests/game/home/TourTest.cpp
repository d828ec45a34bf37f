#include <filesystem>
#include <fstream>
#include <regex>

#include "Traveller.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/growth.h"
#include "game/store/formulas/offices.h"
#include "practice/rules/contest.h"
#include "practice/rules/countries.h"
#include "tests/game/map/OnMap.h"

namespace {
constexpr int day = Traveller::day;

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

// These show nothing that the server could change: what stands before the login, errors, questions, cards that are
// dealt, and lessons.
const std::set<std::string> showNoNews{"DlgAlertText",  "DlgCardDeal", "DlgError",        "DlgGuide",
                                       "DlgLoginLocal", "DlgNotice",   "DlgServerSelect", "DlgWaitForServer"};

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

TEST_P(Tours, FindNoOutdatedDialog) {
    const auto& [place, number] = GetParam();
    Traveller lord;
    place->arrange(lord);
    Tour tour(
        lord, place->name, [&] { place->start(lord); },
        [place](const auto& button, size_t before) { return isDoorOf(*place, button, before); },
        lord.events(place->days));
    tour.take(number, place->shares);
    EXPECT_FALSE(tour.met.empty()) << "no door led to a dialog";
    noteWhatWasMet(tour.met);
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

int allTours() {
    const auto& tests = *testing::UnitTest::GetInstance();
    int all = 0;
    for (int i = 0; i < tests.total_test_suite_count(); ++i)
        if (const auto& suite = *tests.GetTestSuite(i); std::string(suite.name()).ends_with("Tours"))
            all += suite.total_test_count();
    return all;
}
}  // namespace

// So that a new one can't be forgotten.
TEST(AtLast, EveryDialogHasBeenVisited) {
    const auto known = allNotes();
    const auto taken = std::ranges::count_if(known, [](const auto& line) { return line.starts_with(finished); });
    if (taken < allTours()) return;  // only some of them
    for (const auto& dialog : allDialogs())
        EXPECT_TRUE(known.contains(dialog) || showNoNews.contains(dialog)) << dialog << " was never open";
}
