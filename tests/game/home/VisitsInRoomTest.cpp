#include "Traveller.h"
#include "game/cities/DlgUseFlag.h"
#include "game/endings/DlgArmsChoice.h"
#include "game/endings/DlgGameOverChoice.h"
#include "game/endings/DlgProCompensation.h"
#include "game/store/Lords.h"
#include "game/store/RoomState.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/scouts.h"
#include "game/story/DlgPlotMemory.h"
#include "game/troops/DlgTroops.h"
#include "practice/battles/archive.h"
#include "tests/game/map/OnMap.h"
#include "tests/practice/battles/AnyBattle.h"

// What opens to those who have an army, an ally or a past in their room.
namespace {
practice::RoomMap& mapOf(Traveller& lord) { return lord.room().the<practice::RoomMap>(); }
practice::Player& friendOf(Traveller& lord) { return *lord.match->lords[1]; }

// Not the first one: his lowest city counts as his home.
int neighbour(Traveller& lord) { return std::ranges::max(practice::citiesOf(mapOf(lord)).find(lord.home())->relation); }

void giveNeighbour(Traveller& lord, int64_t owner) {
    while (mapOf(lord).cities.find(neighbour(lord))->uid != owner) practice::give(lord.room(), neighbour(lord), owner);
}

// ---- Armies

// Some stand in his home, with soldiers.
void levy(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    const int home = lord.home();
    int place = 0;
    for (const int gid : {10001, 10002, 10003})
        if (auto general = *lord.me().the<practice::Army>().generals.find(gid);
            !general.armynum || general.cid != home) {
            general.cid = home;
            general.pos = ++place;
            general.armynum = 100;
            general.teamid = general.lord = 0;
            practice::update(lord.me(), general, true);
        }
}
void openTroops(Traveller& lord) {
    lord.settle();
    the<SceneMain>().showDialog<DlgTroops>(lord.home());
    lord.settle();
}
void openGeneral(Traveller& lord) {
    openTroops(lord);
    press(lord, {"scv_general/pnl_node"});
}

void prepareMarch(Traveller& lord) {
    levy(lord);
    giveNeighbour(lord, nobody);
}
void prepareTransport(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    giveNeighbour(lord, lord.me().uid);
}
void choose(Traveller& lord, const char* button) {
    openTroops(lord);
    press(lord, {button});
    tapCity(lord, neighbour(lord));
}
void openExpedition(Traveller& lord) { choose(lord, "btn_march"); }
void openTransport(Traveller& lord) { choose(lord, "btn_carry"); }

void march(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    const auto isOwn = [&](const auto& march) {
        return march.second.uid == lord.me().uid && march.second.ets > lord.now();
    };
    if (std::ranges::any_of(mapOf(lord).marches, isOwn)) return;
    practice::update(lord.room(), MarchRecord{.id = lord.server().world.newId(),
                                              .rid = lord.room().rid,
                                              .uid = lord.me().uid,
                                              .cid = lord.home(),
                                              .tarcid = neighbour(lord),
                                              .sts = lord.now(),
                                              .ets = lord.now() + 2 * Traveller::day});
}
void openMarches(Traveller& lord) {
    lord.settle();
    press(lord, {"armylist"});
}

void scout(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    const int cid = neighbour(lord);
    if (mapOf(lord).cities.find(cid)->uid == lord.me().uid) practice::give(lord.room(), cid, friendOf(lord).uid);
    practice::update(lord.room(), ScoutRecord{.id = lord.server().world.newId(),
                                              .rid = lord.room().rid,
                                              .uid = lord.me().uid,
                                              .tarcid = cid,
                                              .general = {{10001, 500, 12}},
                                              .reserve = 700,
                                              .endTs = lord.now() + 6 * 3600});
}
void openScoutReport(Traveller& lord) {
    lord.settle();
    tapCity(lord, neighbour(lord));
    press(lord, {"btn_intelligence"});
}

void openFlags(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    DlgUseFlag::open(the<ViewGameMain>());
}

// ---- Battles

void fight(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    if (!lord.room().the<practice::Reports>().reports.empty()) return;
    auto battle = AnyBattle(7).make();
    battle.id = lord.server().world.newId();
    battle.startTs = lord.now() - 3600;
    auto outcome = practice::fight(battle);
    auto& report = outcome.report;
    report.auid = report.winner = lord.me().uid;
    report.duid = nobody;
    report.acid = report.dcid = lord.home();
    report.ets = lord.now();
    practice::record(lord.room(), report, outcome.log);
    lord.room().push("Map@battleEnd", report);
}
void openReport(Traveller& lord) {
    press(lord, {"btn_back"});  // he has watched it
    press(lord, {"btn_atkmsg", "ui"});
}
void shareReport(Traveller& lord) {
    openReport(lord);
    press(lord, {"btn_share"});
}
void openSigns(Traveller& lord) {
    tell(WatchBattle{.id = lord.room().the<practice::Reports>().reports.front().id});
    lord.waitFor("btn_showtip");
    press(lord, {"btn_showtip"});
}

// ---- Allies, and the end

// Nobody may give up in the first years.
void passYears(Traveller& lord) {
    constexpr int late = 37 * 3600;
    auto &room = lord.room().the<RoomRecord>(), &known = the<RoomState>().roomInfo;
    if (known.startTs > lord.now() - late) known.startTs = room.startTs = lord.now() - late;
}

void ally(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    passYears(lord);
    auto& other = friendOf(lord);
    if (lord.me().role().alliance == other.uid) return;
    for (auto* one : {&lord.me(), &other})
        if (one->role().alliance) practice::endAlliance(*one);
    practice::update(
        lord.room(),
        AllianceRecord{.id = lord.server().world.newId(), .owner = lord.me().uid, .other = other.uid, .state = 1});
}
void receiveLetter(Traveller& lord) {
    ally(lord);
    if (lord.as(lord.me()).ask({"Support@getSupportMsg"}).empty())
        lord.as(friendOf(lord)).ask({"Support@requestSupport", lord.me().uid, "援軍"});
}
void openLeague(Traveller& lord) { press(lord, {"btn_diplomacy", "btn_league"}); }
void openSurrender(Traveller& lord) { press(lord, {"btn_diplomacy", "btn_surrender"}); }
void beInCamp(Traveller& lord) {
    lord.play(GameMode::WGEMPEROR);
    passYears(lord);
}

void raiseAffair(Traveller& lord) {
    lord.play(GameMode::EMPEROR);
    const int home = lord.home();
    auto& waiting = mapOf(lord).governments[home];
    if (!waiting.empty()) return;
    waiting.push_back({lord.server().world.newId(), home, practice::tables().cfg_government.begin()->first});
    lord.me().push("City@government", waiting.back());
}
void openAffairs(Traveller& lord) {
    lord.settle();
    tapCity(lord, lord.home());
    press(lord, {"btn_affairs"});
}

void signUp(Traveller& lord) {
    constexpr int day = Traveller::day;
    const auto now = lord.now();
    if (lord.contest().record.applySts < now) return;
    const auto rid = practice::openRoom(lord.server().world, GameMode::EMPEROR, 1).rid;
    lord.contest().record = {rid, now - 1, now + day, now + 4 * day, 0, now + 2 * day, now + 3 * day};
    lord.ask({"Emperor@apply"});
}
void muster(Traveller& lord) {
    lord.beInLobby();
    press(lord, {"btn_emperor", "btn_mass"});
}

// ---- For latecomers and novices

void beLate(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    auto& me = *mapOf(lord).roles.find(lord.me().uid);
    const auto createTs = me.joinTs - 4 * 3600;
    the<RoomState>().roomInfo.createTs = lord.room().the<RoomRecord>().createTs = createTs;
    the<Lords>().rolesInfo.find(me.uid)->compensateTs = me.compensateTs = 0;
}
void offerSupplies(Traveller&) { DlgProCompensation::offer(); }

// It only stays as long as nobody answers.
void hearOfTheEnd(Traveller& lord) {
    lord.end(GameMode::NORMAL, false);
    lord.settle();
    the<SceneMain>().closeAllDialog();
    lord.server().loseOnce("Role@getInfo");
    the<SceneMain>().showDialog<DlgGameOverSimple>(false);
}

void beginStory(Traveller& lord) { lord.me().role().chapter = 1; }
void remember(Traveller& lord) {
    lord.beInLobby();
    the<SceneMain>().showDialog<DlgPlotMemory>();
    press(lord, {"古玉初現·1"});
}

void chooseArms(Traveller& lord) {
    lord.beInLobby();
    the<SceneMain>().showDialog<DlgArmsChoice>();
}
void choosePath(Traveller& lord) {
    lord.beInLobby();
    the<SceneMain>().showDialog<DlgGameOverChoice>([] {});
}

// He comes three times a day.
void awaitStranger(Traveller& lord) {
    constexpr int64_t every = 8 * 3600, stays = 2 * 3600;
    if (lord.now() % every > stays) lord.server().world.ahead += double(every - lord.now() % every);
}
void buyFromStranger(Traveller& lord) {
    lord.play(GameMode::NORMAL);
    press(lord, {"btn_mshop"});
}

const Visit visits[] = {{"DlgGeneral", openGeneral, true, levy},
                        {"DlgExpedition", openExpedition, true, prepareMarch},
                        {"DlgCarrySoldier", openTransport, true, prepareTransport},
                        {"DlgMarchList", openMarches, true, march},
                        {"DlgScoutInfo", openScoutReport, true, scout},
                        {"DlgUseFlag", openFlags},
                        {"DlgBattleLogDetail", openReport, true, fight},
                        {"DlgBattleShare", shareReport, true, fight},
                        {"DlgBuffTip", openSigns, true, fight},
                        {"DlgDiplomacyMsg", openLeague, true, receiveLetter},
                        {"DlgDiplomacySendMsg", openLeague, true, ally},
                        {"DlgGiveUp", openSurrender, true, ally},
                        {"DlgSurrender", openSurrender, true, beInCamp},
                        {"DlgEmperorAffairs", openAffairs, true, raiseAffair},
                        {"DlgEmperorReport", muster, false, signUp},
                        {"DlgProCompensation", offerSupplies, true, beLate},
                        {"DlgGameOverSimple", hearOfTheEnd},
                        {"DlgGameOverEvent", remember, true, beginStory},
                        {"DlgArmsChoice", chooseArms},
                        {"DlgGameOverChoice", choosePath},
                        {"DlgShopMystery", buyFromStranger, true, awaitStranger}};

struct RoomVisitTours : testing::TestWithParam<Visit> {};
}  // namespace

INSTANTIATE_TEST_SUITE_P(InRoom, RoomVisitTours, testing::ValuesIn(visits), dialogOf);

TEST_P(RoomVisitTours, FindNoOutdatedDialog) { tourTo(GetParam()); }
