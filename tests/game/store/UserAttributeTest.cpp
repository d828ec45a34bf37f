#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"

#include <gmock/gmock.h>

#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"

using testing::ElementsAre;
using testing::Pointwise;

namespace {
constexpr int64_t me = 1001, ally = 1002;
constexpr int lord = 1, sleeper = 2, suited = 3, other = 4;
constexpr int sword = 1, ring = 2, stick = 3;

class UserAttribute : public GameTest {
protected:
    UserAttribute() {
        auto& tables = the<ConfigData>().data;
        tables = {};
        for (const int gid : {lord, sleeper, suited, other})
            tables.cfg_general.add({.gid = gid,
                                    .name = "G" + std::to_string(gid),
                                    .awakenId = gid == lord,
                                    .strength = 8000,
                                    .defence = 6000,
                                    .iq = 5000,
                                    .command = 7000,
                                    .strength_up = 250,
                                    .defence_up = 200,
                                    .iq_up = 150,
                                    .command_up = 100,
                                    .up = 700});
        tables.cfg_general_fate.add({lord, suited});
        tables.cfg_attribute.add({5, "物理攻擊", "物理攻擊加成", 2});
        tables.cfg_attribute.add({21, "武勇", "武勇", 1});
        tables.cfg_attribute.add({32, "帶兵上限", "帶兵上限", 1});
        tables.cfg_awaken_attribute.add({10001, 21, 1000});
        tables.cfg_awaken_attribute.add({10002, 5, 10});
        tables.cfg_equip.add(
            {.id = sword, .attr1 = 21, .attr1Num = 1000, .attr1Add = 200, .attr2 = 21, .attr2Num = 100});
        tables.cfg_equip.add({.id = ring, .attr1 = 5, .attr1Num = 10, .attr1Add = 2});
        tables.cfg_equip.add({.id = stick, .attr1 = 21, .attr1Num = 300, .attr1Add = 60});
        the<RoleState>().uinfo.uid = me;
        the<RoleState>().uinfo.alliance = ally;
    }
};
}  // namespace

TEST_F(UserAttribute, AllThatAGeneralHasCounts) {
    const GeneralRecord plain{.gid = lord, .uid = me};
    const auto with = [&](auto change) {
        auto general = plain;
        change(general);
        return general;
    };
    struct {
        const char* who;
        GeneralRecord general;
        int lieutenant, piece;
        std::vector<double> expected;  // stats, growth, soldiers, attack and defence with arms and with stratagems
    } const table[] = {
        {"a new general", plain, 0, 0, {80, 60, 50, 70, 7, 1120, 240, 180, 150, 50}},
        {"ten levels on", with([](auto& g) { g.level = 11; }), 0, 0, {105, 80, 65, 80, 7, 1280, 315, 240, 195, 65}},
        {"three stars",
         with([](auto& g) { g.level = 11, g.star = 3; }),
         0,
         0,
         {120, 92, 74, 86, 11.2, 1376, 360, 276, 222, 74}},
        {"an improved one",
         with([](auto& g) { g.level = 11, g.star = 3, g.upAdd = 50; }),
         0,
         0,
         {132.5, 102, 81.5, 91, 14.7, 1456, 397, 306, 244, 81}},
        {"two nodes lit",
         with([](auto& g) { g.awaken = "10002;0;0;0"; }),
         0,
         0,
         {90, 60, 50, 70, 7, 1120, 297, 180, 150, 50}},
        {"one who never awakens",
         with([](auto& g) { g.gid = sleeper, g.awaken = "10002;0;0;0"; }),
         0,
         0,
         {80, 60, 50, 70, 7, 1120, 240, 180, 150, 50}},
        {"a lieutenant who suits him", plain, suited, 0, {96, 72, 60, 84, 7, 1344, 288, 216, 180, 60}},
        {"another lieutenant", plain, other, 0, {92, 69, 57.5, 80.5, 7, 1288, 276, 207, 172, 57}},
        {"a sword", plain, 0, sword, {95, 60, 50, 70, 7, 1120, 285, 180, 150, 50}},
        {"a ring", plain, 0, ring, {80, 60, 50, 70, 7, 1120, 273, 180, 150, 50}},
    };
    for (const auto& row : table) {
        the<Generals>().generalsInfo = {};
        the<Bag>().equips = {};
        if (row.lieutenant)
            the<Generals>().generalsInfo.add({.gid = row.lieutenant, .uid = me, .star = 5, .lord = lord});
        if (row.piece) the<Bag>().equips.add({.id = 1, .equip = row.piece, .ugid = lord, .level = 2});
        const auto all = getGeneralAllAttr(row.general);
        EXPECT_THAT((std::vector{all.strength, all.defence, all.iq, all.command, all.all_up, all[32], all[27], all[28],
                                 all[29], all[30]}),
                    Pointwise(testing::DoubleNear(1e-6), row.expected))
            << row.who;
    }
}

TEST_F(UserAttribute, NobodyWearsWhatIsTheirAllys) {
    the<Bag>().equips.add({.id = 1, .equip = sword, .ugid = lord});
    the<Generals>().generalsInfo.add({.gid = suited, .uid = me, .lord = lord});
    EXPECT_EQ(getGeneralAllAttr(GeneralRecord{.gid = lord, .uid = ally}).strength, 80);
    the<Generals>().allianceGeneralsInfo.add({.gid = suited, .uid = ally, .star = 5, .lord = lord});
    EXPECT_EQ(getGeneralAllAttr(GeneralRecord{.gid = lord, .uid = ally}).strength, 96);
}

TEST_F(UserAttribute, AnotherPieceTellsWhatItChanges) {
    const auto texts = [](const EquipRecord* piece, const EquipRecord* before) {
        std::vector<std::string> all;
        for (const auto& run : compareEquipAttr(piece, before)) all.push_back(run.text);
        return all;
    };
    const EquipRecord plain{.equip = sword}, better{.equip = sword, .level = 2}, jewel{.equip = ring};
    const EquipRecord cheap{.equip = stick}, hardened{.equip = stick, .level = 1};
    EXPECT_THAT(texts(&plain, nullptr), ElementsAre("武勇+11"));
    EXPECT_THAT(texts(&better, &plain), ElementsAre("武勇+4"));
    EXPECT_THAT(texts(&jewel, &plain), ElementsAre("物理攻擊+10%", "武勇-11"));
    EXPECT_THAT(texts(&plain, &plain), ElementsAre());
    EXPECT_THAT(texts(&hardened, &cheap), ElementsAre("武勇+0.6"));
    EXPECT_THAT(texts(nullptr, &hardened), ElementsAre("武勇-3.6"));
}

TEST_F(UserAttribute, ACombosTextNamesThoseWhoBelongToIt) {
    EXPECT_EQ(getComboDes({.general1 = lord, .general2 = -1, .general3 = other, .type = 5, .add = 8}),
              "G1、G4同時上場，物理攻擊加成+8%");
    EXPECT_EQ(ComboAttr({.type = 32, .add = 12050}), "帶兵上限+120.5");
}
