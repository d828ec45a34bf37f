#include "game/scene/SceneMain.h"
#include "game/store/Generals.h"
#include "game/store/records/lords.h"
#include "game/story/DlgGameOverEvent.h"
#include "game/story/DlgPlotGeneral.h"
#include "game/story/DlgPlotMemory.h"
#include "tests/Guest.h"

TEST(Memories, ReachedScenesArePlayedAgainTheOthersTellTheWay) {
    Guest player;
    player.me().role().chapter = 3;
    player.enterLobby();
    auto& scene = the<SceneMain>();
    scene.showDialog<DlgPlotMemory>();
    player.tap("黑市奇緣·3");
    EXPECT_TRUE(player.sees("觸發【黑市奇緣·2】後統一一場"));
    player.tap("黑市奇緣·2");
    EXPECT_TRUE(player.sees("完成“黑市尋蹤”任務"));
    player.wait(2);
    EXPECT_FALSE(player.sees("pnl_tips"));
    player.tap("古玉初現·1");
    EXPECT_TRUE(scene.findDialog<DlgGameOverEvent>());
}

TEST(Memories, OnlyTheTwoGeneralsThatAreShownCount) {
    Guest player;
    player.enterLobby();
    auto& own = the<Generals>().generalsInfo;
    for (const int gid : {11001, 11003})
        own.add({.id = gid, .gid = gid, .uid = player.me().uid, .initTs = player.now()});
    the<SceneMain>().showDialog<DlgPlotGeneral>();
    EXPECT_EQ(player.read("Text_has"), "1/2");
    player.tap("pnl_node").waitFor("星級天賦");
}
