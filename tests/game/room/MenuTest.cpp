#include "game/room/Menu.h"
#include "game/store/RoleState.h"

#include "game/generals/DlgListMyGeneral.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "tests/Player.h"

namespace {
constexpr int office = 2, over = 16;
}  // namespace

TEST(RoomMenu, HasWhatThePlayerCanUseNow) {
    constexpr auto lower = "bag friend plan juxianguan shop wujiang";
    const std::string all = lower;
    const std::pair<MenuState, std::string> cases[] = {
        {{.step = 0}, "bag friend wujiang"},
        {{.step = 9}, "bag friend wujiang"},
        {{.step = 10}, "bag friend plan wujiang"},
        {{.step = 12}, "bag friend plan juxianguan wujiang"},
        {{.step = 13}, lower},
        {{.step = 14, .unifications = 6, .rank = true}, all + " market diplomacy achievement"},
        {{.step = over}, all + " diplomacy achievement"},
        {{.step = over, .rank = true}, all + " diplomacy rank achievement"},
        {{.step = 3, .office = office}, all + " diplomacy achievement"},
        {{.step = over, .unifications = 5}, all + " diplomacy achievement"},
        {{.step = over, .unifications = 6, .rank = true}, all + " market diplomacy rank achievement"},
        {{.step = over, .unifications = 9, .luoyang = true}, all + " diplomacy achievement"},
        {{.step = over, .unifications = 9, .rank = true, .inCity = true}, lower},
        {{.step = over, .rank = true, .folded = true}, ""},
        {{.step = over, .inCity = true, .folded = true}, ""},
    };
    for (const auto& [state, expected] : cases) {
        std::string shown;
        for (const auto& button : menuButtons(state)) shown += (shown.empty() ? "" : " ") + button.substr(4);
        EXPECT_EQ(shown, expected) << "step " << state.step << ", office " << state.office;
    }
}

TEST(RoomMenu, FoldsAwayAndTellsThatSomethingWaits) {
    Player player;
    player.enterRoom().settle();
    auto& dots = the<ViewGameMain>().dots;
    for (const auto free : {Waiting::recruit, Waiting::shop, Waiting::tactics}) dots.set(free, false);
    dots.set(Waiting::friends);
    player.tap("btn_manage").tap("btn_manage").tap("btn_manage").wait(1);
    EXPECT_FALSE(player.sees("btn_bag") || player.sees("btn_diplomacy"));
    EXPECT_FALSE(player.sees("btn_manage/img_tip")) << "friends can wait";
    dots.set(Waiting::shop);
    player.wait(1);
    EXPECT_TRUE(player.sees("btn_manage/img_tip"));
    player.tap("btn_manage").wait(1);
    EXPECT_TRUE(player.sees("btn_bag") && player.sees("btn_diplomacy"));
    EXPECT_FALSE(player.sees("btn_manage/img_tip"));
    player.tap("btn_wujiang").frame();
    EXPECT_TRUE(the<SceneMain>().findDialog<DlgListMyGeneral>());
}

TEST(RoomMenu, TheTutorialUnlocksItStepByStep) {
    Player player;
    player.logIn();
    player.me().role().guideStep = the<RoleState>().uinfo.guideStep = 13;
    player.enterRoom(GameMode::NORMAL, 0).settle();
    for (const auto* button : {"btn_plan", "btn_juxianguan", "btn_shop", "btn_wujiang"})
        EXPECT_TRUE(player.sees(button)) << button;
    EXPECT_FALSE(player.sees("btn_manage"));
}

TEST(RoomMenu, AWatcherIsToldWhatHeCantSee) {
    Player player;
    player.watchRoom().settle();
    EXPECT_FALSE(player.sees("btn_city"));
    player.tap("btn_atkmsg").waitFor("觀戰狀態無法查看戰報...");
    player.tap("btn_task").waitFor("觀戰狀態無法查看任務");
}
