#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/goods.h"
#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"

namespace {
struct Cells : GameTest {
    Cells() { the<ConfigData>().initDataLocal(); }
};
}  // namespace

TEST_F(Cells, AGeneralsCardShowsHowFarHeHasCome) {
    constexpr int guanYu = 10002, hasNoAwakenedPortrait = 10009;
    const struct {
        const char* who;
        GeneralRecord general;
        std::string frame, portrait, star;
    } table[] = {
        {"a new one", {.gid = guanYu}, "icon_1005.png", "general/10002.png", "icon_1026.png"},
        {"an awakened one", {.gid = guanYu, .showMe = 1}, "icon_1174.png", "general_awaken/10002.png", "icon_1173.png"},
        {"one who was promoted, too",
         {.gid = guanYu, .upAdd = 5, .showMe = 1},
         "icon_1138.png",
         "general_awaken/10002.png",
         "icon_1173.png"},
        {"an awakened one without a portrait for it",
         {.gid = hasNoAwakenedPortrait, .showMe = 1},
         "icon_1174.png",
         "general/10009.png",
         "icon_1173.png"},
        {"one who is missing from the tables", {.gid = 1}, "", "", "icon_1026.png"},
    };
    const auto row = loadItem("DlgGeneralItem.csb");
    const Ui card(*row);
    for (const auto& [who, general, frame, portrait, star] : table) {
        drawGeneral(card, general);
        EXPECT_EQ(card.image("img_generalqua").picture(), frame) << who;
        EXPECT_EQ(card.image("img_general").picture(), portrait) << who;
        EXPECT_EQ(card.image("img_star1").picture(), star) << who;
    }
}

TEST_F(Cells, ATapOnAGoodTellsWhatItIsAndTheNextOnlyClosesThat) {
    auto& list = the<SceneMain>().current_view->view->add(make<ScrollView>(Size{600, 300}), 100);
    fillList(list, "DlgBagItem.csb", 20, [](const Ui& row, int i) { drawItem(row["img_item"], i + 1, 500); });
    const auto tapAt = [&](int column) { robot.wait(.3f).tapAt(list.toScene({60 + 115.f * float(column), 240})); };
    tapAt(1);
    EXPECT_TRUE(robot.sees("銀兩"));
    tapAt(2);
    EXPECT_FALSE(robot.sees("銀兩"));
    EXPECT_FALSE(robot.sees("銅錢"));
    tapAt(2);
    EXPECT_TRUE(robot.sees("銅錢"));
}
