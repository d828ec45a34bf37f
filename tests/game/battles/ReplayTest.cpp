#include "game/battles/Replay.h"

#include "engine/Stage.h"
#include "game/battles/LayerBattle.h"
#include "game/battles/lords.h"
#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"
#include "tests/practice/battles/AnyBattle.h"
#include "tests/practice/battles/Spectator.h"

namespace {
constexpr double second = 1000. / Replay::tickTime;  // in ticks

struct Replays : GameTest {
    Replays() {
        the<ConfigData>().initDataLocal();
        layer.create(Stage::scene());
        BattleLog skills;
        auto& orders = skills.roundInfo.emplace_back();
        for (const auto& [id, skill] : the<ConfigData>().data.cfg_skill)
            orders.emplace_back().fight.atk = BattleActorRecord{.skill = id};
        effects.emplace(skills);
        for (size_t file = 0; file < effects->count(); ++file) effects->load(file);
    }
    std::optional<EffectFiles> effects;
    LayerBattle& layer = the<LayerBattle>();
};

struct Played {
    Played(const LayerBattle& layer, const Json& told) : log(from<BattleLog>(told)), field(layer.ui, log) {
        field.createCityInfo();
        for (const auto& [id, unit] : field.units) field.addGeneralView(id);
    }
    void finish(int speed) {
        while (!replay.isOver()) replay.battleClock(Replay::tickTime * speed);
    }
    // How long the first order takes; the next one begins a tick later.
    double time() {
        int ticks = 0;
        for (; replay.place() == Replay::Place{}; ++ticks) replay.battleClock(Replay::tickTime);
        return (ticks - 1) / second;
    }

    const BattleLog log;
    Field field;
    Replay replay{field};
};

void expectEnd(const Played& played, const Spectator& told) {
    for (const auto& [id, unit] : told.units) {
        const auto* army = played.field.army(id);
        ASSERT_EQ(unit.visible(), army != nullptr) << "unit " << id;
        if (!army) continue;
        EXPECT_EQ(army->soldiers(), unit.record.armynum) << "unit " << id;
        EXPECT_EQ(army->isDead(), unit.dead) << "unit " << id;
    }
    EXPECT_EQ(played.field.attackers.soldiers(), told.soldiers[true]);
    EXPECT_EQ(played.field.defenders.soldiers(), told.soldiers[false]);
}
}  // namespace

TEST_F(Replays, EndAsTheLogSaysAtAnySpeedAndWhenJoined) {
    for (uint32_t seed = 1; seed <= 300 && !HasFailure(); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        const auto outcome = practice::fight(AnyBattle(seed).make());
        const Spectator told(outcome.log);
        for (const int speed : {1, 2, 4}) {
            Played played(layer, outcome.log);
            played.finish(speed);
            expectEnd(played, told);
        }
        Played joined(layer, outcome.log);
        joined.replay.quickPlayBattle(0, int64_t(seed) % (outcome.seconds + 2));
        joined.finish(1);
        expectEnd(joined, told);
    }
}

TEST_F(Replays, TroopsAreAsManyAsTheirSoldiers) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[{"id":1,"pos":1,"armynum":1500}],
        "def":[{"id":2,"pos":1,"armynum":1500}]},"roundInfo":[[{"fight":{"atk":{"id":1},"def":[{"id":2,"hp":101}]}},
        {"fight":{"def":[{"id":2,"hp":1}]}},{"fight":{"def":[{"id":2,"hp":1400}]}}]]})");
    Played played(layer, log);
    std::vector<size_t> numbers;
    for (size_t order = 0; order < 3; ++order) {
        while (played.replay.place().order == order) played.replay.battleClock(Replay::tickTime);
        numbers.push_back(played.field.army(2)->figures.shots().size());
    }
    EXPECT_EQ(numbers, (std::vector<size_t>{2, 1, 14}));
}

// Nothing moves on the stage meanwhile, so that no effect ends.
TEST_F(Replays, LightningThatStrikesTwiceBurstsOnItsTarget) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[{"id":1,"pos":1,"armytype":5,"armynum":9}],
        "def":[{"id":2,"pos":1,"armynum":9}]},"roundInfo":[[{"fight":{"atk":{"id":1,"morale":1},
        "def":[{"id":2,"hp":7},{"id":2,"hp":5,"sequence":2}]}}]]})");
    Played played(layer, log);
    played.finish(1);
    EXPECT_EQ(played.field.effects().children().size(), 5) << "high morale; lightning and a burst for each strike";
}

TEST_F(Replays, ATroopThatDiesOfItsOwnTurnFallsAfterItsLastBlow) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[{"id":1,"pos":1,"armynum":9}],
        "def":[{"id":2,"pos":1,"armynum":9}]},"roundInfo":[[{"fight":{"atk":{"id":1,"morale":1,"hp":0,"die":1},
        "def":[{"id":2,"hp":7},{"id":2,"hp":5,"sequence":2}]}}]]})");
    Played played(layer, log);
    const auto &actor = *played.field.army(1), &target = *played.field.army(2);
    while (target.soldiers() == 9) played.replay.battleClock(Replay::tickTime);
    EXPECT_FALSE(actor.isDead());
    while (target.soldiers() == 7) played.replay.battleClock(Replay::tickTime);
    EXPECT_TRUE(actor.isDead());
}

// Its blow staggers them first.
TEST_F(Replays, EverySoldierFallsWhenATroopDiesOfABuff) {
    Played played(layer, Json::parse(R"({"generalInfo":{"def":[{"id":2,"pos":1,"armynum":9}]},
        "roundInfo":[[{"fight":{"def":[{"id":2}]}}]]})"));
    const auto& troop = *played.field.army(2);
    const auto tick = [&] {
        played.replay.battleClock(Replay::tickTime);
        robot.wait(Replay::tickTime / 1000.f);
    };
    while (!troop.isDead()) tick();
    robot.wait(.4f);
    for (const auto& soldier : troop.figures.children()) EXPECT_TRUE(soldier->visible());
}

// However often it is told, it is there once.
TEST_F(Replays, ABuffWithoutAnEndIsSeenUntilItIsTakenAway) {
    const auto log = Json::parse(R"({"updateType":1,"generalInfo":{"def":[{"id":2,"pos":1,"armynum":9}]},"roundInfo":[[
        {"fight":{"def":[{"id":2,"hp":9,"buff":{"type":4,"step":-1}}]}},
        {"fight":{"def":[{"id":2,"hp":9,"buff":{"type":4,"step":-1}}]}},
        {"fight":{"def":[{"id":2,"hp":9,"buff":{"type":4,"step":0}}]}}]]})");
    Played played(layer, log);
    const auto& marks = played.field.army(2)->under->children();
    const auto bare = marks.size();
    while (played.replay.place().order < 2) played.replay.battleClock(Replay::tickTime);
    EXPECT_EQ(marks.size(), bare + 1);
    played.finish(1);
    EXPECT_EQ(marks.size(), bare);
}

// Each arrow leaves with its archer's bow, and the columns draw theirs one after the other.
TEST_F(Replays, AColumnOnTheWallKeepsItsTimeWhenTheNextOneShoots) {
    Played played(layer, Json::parse(R"({"cityInfo":{"hp":9}})"));
    auto& archers = played.field.army(0)->figures;
    archers.attack(1);
    const auto before = archers.shots(1);
    for (int time = 0; time < 20; ++time) archers.attack(2);
    for (size_t i = 0; i < before.size(); ++i) EXPECT_EQ(archers.shots(1)[i].delay, before[i].delay);
}

// Its button goes with the first defender's treasures, and nothing else closes the list.
TEST_F(Replays, TheListOfTreasuresIsTheDefendersWhoFightsNow) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[],"def":[]},"roleInfo":{"def":[{"uname":"a"},{"uname":"b"}]},
        "wareInfo":{"def":[[401],[]]},"roundInfo":[[{"fight":{"def":[]},"nextDef":2}]]})");
    Played played(layer, log);
    played.field.defenders.toggle(SidePanel::treasures);
    EXPECT_TRUE(layer.ui["comb_defdes"].visible());
    played.finish(1);
    EXPECT_FALSE(layer.ui["comb_defdes"].visible());
}

TEST_F(Replays, ALongListOfTreasuresScrolls) {
    Played played(layer, Json::parse(R"({"wareInfo":{"atk":[[401,402,403,404,405,406,407,408,401]]}})"));
    played.field.attackers.toggle(SidePanel::treasures);
    const auto& rows = layer.ui.scroll("rows_atk");
    EXPECT_GT(rows.inner().height, rows.height());
    EXPECT_EQ(rows.offset().y, rows.height() - rows.inner().height) << "the first is seen first";
}

TEST_F(Replays, AnOpenListGivesWayToTheWinner) {
    Played played(layer, Json::parse(R"({"wareInfo":{"def":[[401]]}})"));
    played.field.defenders.toggle(SidePanel::treasures);
    EXPECT_TRUE(layer.ui["comb_defdes"].visible());
    showWinner(played.field);
    EXPECT_FALSE(layer.ui["comb_defdes"].visible());
}

TEST_F(Replays, CombosOfALaterVersionAreLeftOut) {
    Played played(layer, Json::object());
    played.field.showCombos(ComboInfo{.atkCombo = {{99999}}});
    EXPECT_FALSE(layer.ui["btn_atkcombo"].visible());
}

// Only the first number of two blows at the same troop leaves room for the second.
TEST_F(Replays, TheNumbersOfASkillStandRightOverTheTroops) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[{"id":1,"pos":1,"armynum":9}],
        "def":[{"id":2,"pos":1,"armynum":9},{"id":3,"pos":2,"armynum":9}]},"roundInfo":[[{"fight":{"skill":1,
        "atk":{"id":1,"skill":20015,"morale":1},"def":[{"id":2,"hp":5},{"id":3,"hp":5}]}}]]})");
    Played played(layer, log);
    const auto& numbers = played.field.numbers().children();
    while (numbers.empty()) played.replay.battleClock(Replay::tickTime);
    EXPECT_EQ(numbers.front()->position().y, played.field.army(2)->position().y + 50);
}

TEST_F(Replays, AHundredThousandSoldiersLeaveRoomForTheirLordsName) {
    Played played(layer, Json::parse(R"({"roleInfo":{"def":{"uname":"常山趙子龍將軍"}},"cityInfo":{"hp":113700}})"));
    const Ui side(layer.ui["node_def"]);
    const auto &name = side.label("lb_uname"), &soldiers = side.label("lb_hp");
    EXPECT_LT(name.position().x + name.drawnSize().width, soldiers.position().x - soldiers.drawnSize().width);
}

// Players pass their battles on to others, who may be anywhere.
TEST_F(Replays, NameTheCityOnWhicheverMapItWasFought) {
    for (const auto& [cid, name] : {std::pair(10'037, "洛陽守軍"), std::pair(20'001, "皇宮守軍")}) {
        const Json lords = {{"def", {{"cid", cid}}}};
        EXPECT_EQ(Played(layer, {{"roleInfo", lords}}).field.defenders.name(), name);
    }
}

// Whatever the server sends: a number, a list or nothing in the place of anything else.
TEST_F(Replays, SurviveNonsense) {
    std::mt19937 dice(1);
    const Json values[] = {nullptr, -1, 0, 7, 2147483647, -2147483648LL, 1e300, "x", Json::array(), Json::object()};
    const std::function<void(Json&)> spoil = [&](Json& json) {
        if (!json.is_structured()) return;
        for (auto& part : json) dice() % 50 ? spoil(part) : void(part = values[dice() % std::size(values)]);
    };
    for (uint32_t seed = 1; seed <= 300; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        auto told = practice::fight(AnyBattle(seed).make()).log;
        if (told.is_object()) spoil(told);
        Played played(layer, told);
        played.finish(1);
        Played(layer, told).replay.quickPlayBattle(0, 30);
    }
}

TEST_F(Replays, OfDeathAndHelpTakeAsLongAsTheClockOfALatecomer) {
    const auto log = Json::parse(R"({"generalInfo":{"atk":[{"id":1,"pos":1,"armytype":2,"armynum":9}],
        "def":[{"id":2,"pos":1,"armynum":9},{"id":3,"armynum":9}]},
        "roundInfo":[[{"fight":{"atk":{"id":1},"def":[{"id":2}]},"move":[{"id":3,"pos":1}]}]]})");
    Played played(layer, log);
    const auto expected = getTimeFly(played.log.roundInfo[0][0], played.field.units, false, the<ConfigData>().data);
    EXPECT_NEAR(played.time(), expected, .001);
}

TEST_F(Replays, ShowEachKindOfOrderForItsTime) {
    constexpr int spears = 1, archers = 2, catapults = 4, adviser = 5, crossbows = 17;
    struct Case {
        const char* name;
        int armytype;  // the actor's, in the first place
        const char* order;
        double seconds;
    };
    const Case cases[] = {
        {"a blow", spears, R"({"fight":{"atk":{"id":1},"def":[{"id":2,"hp":5}]}})", 1.9},
        {"a deadly blow", spears, R"({"fight":{"atk":{"id":1},"def":[{"id":2}]}})", 1.9},
        {"a blow of high morale", spears, R"({"fight":{"atk":{"id":1,"morale":1},"def":[{"id":2,"hp":5}]}})", 2.45},
        {"both blows", spears,
         R"({"fight":{"atk":{"id":1,"morale":1},"def":[{"id":2,"hp":7},{"id":2,"hp":5,"sequence":2}]}})", 2.95},
        {"low morale", spears, R"({"fight":{"atk":{"id":1,"morale":2},"def":[]}})", .85},
        {"arrows", archers, R"({"fight":{"atk":{"id":1},"def":[{"id":2,"hp":5}]}})", 1.6},
        {"deadly arrows", archers, R"({"fight":{"atk":{"id":1},"def":[{"id":2}]}})", 1.7},
        {"arrows twice", archers,
         R"({"fight":{"atk":{"id":1,"morale":1},"def":[{"id":2,"hp":7},{"id":2,"hp":5,"sequence":2}]}})", 3.3},
        {"stones", catapults, R"({"fight":{"atk":{"id":1},"def":[{"id":2,"hp":5}]}})", 1.6},
        {"lightning", adviser, R"({"fight":{"atk":{"id":1},"def":[{"id":2,"hp":5}]}})", 1.15},
        {"bolts", crossbows, R"({"fight":{"atk":{"id":1},"def":[{"id":2,"hp":5}]}})", 1.25},
        {"a skill", spears, R"({"fight":{"skill":1,"atk":{"id":1,"skill":20002},"def":[{"id":2,"hp":5}]}})", 3.45},
        {"a skill from afar", archers, R"({"fight":{"skill":1,"atk":{"id":1,"skill":20007},"def":[{"id":2,"hp":5}]}})",
         2.4},
        {"a walker's skill of an archer", archers,
         R"({"fight":{"skill":1,"atk":{"id":1,"skill":20002},"def":[{"id":2,"hp":5}]}})", 2.4},
        {"an awakened skill", spears, R"({"fight":{"skill":1,"atk":{"id":1,"skill":1001},"def":[]}})", 2.4},
        {"a change of state", spears, R"({"fight":{"def":[{"id":2,"hp":5}]}})", .7},
        {"a death on its own", spears, R"({"fight":{"def":[{"id":2}]}})", .8},
        {"an actor alone", spears, R"({"fight":{"atk":{"id":1,"anger":1}}})", .45},
        {"the wall at one line", spears, R"({"fight":{"atk":{"id":0},"def":[{"id":1,"hp":5}]}})", 1.85},
        {"the wall at both lines", spears, R"({"fight":{"atk":{"id":0},"def":[{"id":1,"hp":5},{"id":3,"hp":5}]}})",
         2.7},
        {"help", spears, R"({"fight":{"def":[]},"move":[{"id":4,"pos":3},{"id":5,"pos":2}]})", 1.5},
    };
    for (const auto& [name, armytype, order, seconds] : cases) {
        SCOPED_TRACE(name);
        const auto unit = [](int id, int pos, int armytype) {
            return Json{{"id", id}, {"pos", pos}, {"armytype", armytype}, {"armynum", 10}};
        };
        const auto units = Json{{"atk", {unit(1, 1, armytype), unit(3, 4, 1), unit(4, 0, 1), unit(5, 0, 1)}},
                                {"def", Json::array({unit(2, 1, 1)})}};
        const auto rounds = Json::array({Json::array({Json::parse(order)})});
        Played played(layer, {{"generalInfo", units}, {"cityInfo", {{"hp", 9}}}, {"roundInfo", rounds}});
        EXPECT_NEAR(played.time(), seconds, .001);
    }
}
