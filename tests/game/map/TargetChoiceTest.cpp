#include "OnMap.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/records/AllianceRecord.h"
#include "game/troops/DlgCarrySoldier.h"
#include "game/troops/DlgExpedition.h"
#include "practice/Delivery.h"

namespace {
// Four cities in a row, from the player's home on.
struct TargetChoices : testing::Test {
    static constexpr int home = 10037;

    void SetUp() override {
        player.enterRoom();
        rival = player.meet("仲謀").uid;
        practice::give(player.room(), home, player.me().uid);
        near = neighbours(home).front();
        for (const int cid : neighbours(near))
            if (cid != home && !reaches(home, cid)) far = cid;
        for (const int cid : neighbours(far))
            if (cid != near && !reaches(near, cid) && !reaches(home, cid)) beyond = cid;
        ASSERT_TRUE(far && beyond);
        player.settle();
    }
    static const std::vector<int>& neighbours(int cid) { return the<Cities>().getCfgCityInfoByCid(cid)->relation; }
    static bool reaches(int from, int to) { return std::ranges::count(neighbours(from), to); }

    void hold(int cid, int64_t uid) {
        practice::give(player.room(), cid, uid);
        player.settle();
    }
    void begin(bool transport) {
        tell(ChooseTarget{home, transport});
        player.frame();
    }
    template <class Dialog>
    bool opens(int cid) {
        tapCity(player, cid);
        const bool open = the<SceneMain>().findDialog<Dialog>();
        if (open) the<SceneMain>().closeAllDialogNotClear();
        return open;
    }

    Player player;
    int64_t rival = 0;
    int near = 0, far = 0, beyond = 0;
};
}  // namespace

TEST_F(TargetChoices, ArmiesGoThroughTheirOwnCitiesToOthers) {
    begin(false);
    EXPECT_TRUE(opens<DlgExpedition>(near));
    EXPECT_FALSE(opens<DlgExpedition>(far)) << "another's city is in between";
    EXPECT_FALSE(opens<DlgExpedition>(home));
    hold(near, player.me().uid);
    EXPECT_TRUE(opens<DlgExpedition>(near));
    EXPECT_TRUE(opens<DlgExpedition>(far)) << "the way has become free meanwhile";
    EXPECT_FALSE(opens<DlgExpedition>(beyond));
}

TEST_F(TargetChoices, TransportsOnlyGoWhereThePlayerRules) {
    begin(true);
    EXPECT_FALSE(opens<DlgCarrySoldier>(near));
    hold(near, player.me().uid);
    EXPECT_TRUE(opens<DlgCarrySoldier>(near));
    EXPECT_FALSE(opens<DlgCarrySoldier>(far));
}

TEST_F(TargetChoices, AnAllysCityIsPassedButNeverATarget) {
    hold(near, rival);
    begin(false);
    EXPECT_TRUE(opens<DlgExpedition>(near));
    practice::update(player.room(), {.id = 1, .owner = player.me().uid, .other = rival, .state = 1});
    player.settle();
    EXPECT_FALSE(opens<DlgExpedition>(near));
    EXPECT_TRUE(opens<DlgExpedition>(far));
    practice::endAlliance(player.me());
    player.settle().tap("btn_yes");
    EXPECT_TRUE(opens<DlgExpedition>(near)) << "he is an ally no more";
}

TEST_F(TargetChoices, TheScreenComesBackWhenTheyAreOver) {
    begin(false);
    EXPECT_FALSE(player.sees("img_mapinfo"));
    player.tap("btn_stay").frame();
    EXPECT_TRUE(player.sees("img_mapinfo"));
    tapCity(player, near);
    EXPECT_TRUE(player.sees("btn_detect"));

    begin(false);
    hold(home, rival);  // nobody can set out from there any more
    player.frame();
    EXPECT_TRUE(player.sees("img_mapinfo"));
}

// On a slow line the player may have gone on long before a city lets him in.
TEST_F(TargetChoices, ACityThatOpensTooLateShutsNobodyIn) {
    player.server().world.the<practice::Delivery>().answersLate = 1;
    tell(EnterCity{home});
    begin(false);
    player.settle().tap("btn_stay").frame();
    EXPECT_TRUE(player.sees("img_mapinfo"));
}

TEST_F(TargetChoices, NobodyIsSentIntoABattle) {
    begin(false);
    auto city = *player.room().the<practice::RoomMap>().cities.find(near);
    city.battleId = 7;
    practice::update(player.room(), city);
    player.settle();
    EXPECT_FALSE(opens<DlgExpedition>(near));
    player.waitFor("城池正在交戰");
    EXPECT_FALSE(player.sees("pnl_battle"));
    city.battleId = 0;
    practice::update(player.room(), city);
    player.settle();
    EXPECT_TRUE(opens<DlgExpedition>(near));
}
