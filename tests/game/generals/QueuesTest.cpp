#include <gmock/gmock.h>

#include "game/generals/DlgGeneralPreinstall.h"
#include "game/generals/DlgGeneralTeam.h"
#include "game/scene/SceneMain.h"
#include "game/store/Queues.h"
#include "practice/Army.h"
#include "practice/tables.h"
#include "tests/Guest.h"

namespace {
using testing::ElementsAre;

struct Organizer : Guest {
    explicit Organizer(size_t count = 40) {
        auto& army = me().the<practice::Army>().generals;
        for (const auto& [gid, row] : practice::tables().cfg_general)
            if (army.size() < count) army.update({{"id", gid}, {"gid", gid}, {"uid", me().uid}});
        enterLobby();
        the<SceneMain>().showDialog<DlgGeneralTeam>();
    }

    Organizer& edit() {
        tap("btn_queue1").waitFor("btn_save");
        return *this;
    }
    Organizer& add(int count) {
        for (int i = 0; i < count; ++i) tap("scv_need/pnl_place").wait(.4f);
        return *this;
    }
    Organizer& save(const std::string& name = "") {
        tap("btn_save").waitFor("txtF");
        if (!name.empty()) tap("txtF").erase(8).type(name);
        tap("btn_yes");
        settle();
        return *this;
    }
    std::vector<int> saved() {
        const auto* order = me().the<practice::Army>().queues.find(1);
        return order ? order->gids : std::vector<int>();
    }
    Vec placeAt(int place) {
        auto& list = widget("scv_general");
        return list.toScene({96 + 168.f * float(place % 3), list.height() - 100 - 198 * float(place / 3)});
    }
};
}  // namespace

TEST(Queues, GeneralsAreAddedCarriedAndSaved) {
    Organizer player;
    player.edit().add(4);
    player.carry(player.placeAt(0), player.placeAt(2));
    player.save("先鋒");
    const auto order = player.saved();
    ASSERT_EQ(order.size(), 4);
    EXPECT_GT(order[0], order[1]);  // they came by their numbers
    EXPECT_TRUE(player.sees("先鋒"));
    EXPECT_EQ(the<Queues>().allGeneralsQueue.find(1)->gids, order);

    player.edit();
    player.tapAt(player.placeAt(1) + Vec{51, 74});  // its cross leaves a hole
    player.save();
    EXPECT_THAT(player.saved(), ElementsAre(order[0], 0, order[2], order[3]));
    player.edit().add(1).save();
    EXPECT_NE(player.saved()[1], 0);
    EXPECT_EQ(player.saved().size(), 4);
}

TEST(Queues, ARefusalOrABadNameLosesNothing) {
    Organizer player;
    player.edit().add(2);
    player.save("a@b");
    EXPECT_NE(player.read("tf_text").find("不能包含"), std::string::npos);
    player.tap("btn_yes").wait(.3f).tap("btn_no");
    player.server().refuseOnce("General@createQueue");
    player.save("中軍");
    EXPECT_TRUE(player.saved().empty());
    player.wait(2).tap("btn_yes");
    player.settle();
    EXPECT_EQ(player.saved().size(), 2);
}

TEST(Queues, AFormerGeneralLeavesAHole) {
    constexpr int liuBei = 10001, guanYu = 10002, nobody = 99'999;
    Organizer player;
    const QueueRecord old{1, {liuBei, nobody, guanYu, nobody}, "舊隊"};
    player.me().the<practice::Army>().queues.add(old);
    the<Queues>().allGeneralsQueue.add(old);
    the<DlgGeneralTeam>().draw();
    EXPECT_EQ(player.read("Text_need1"), "武將 2");
    player.edit().save();
    EXPECT_THAT(player.saved(), ElementsAre(liuBei, 0, guanYu));
}

TEST(Queues, AHoleIsStillThereAfterTheNextLogin) {
    Queues queues;
    queues.initAllQueue({{{"pos", 1}, {"gids", "10001,,10002"}, {"name", "先鋒"}}});
    EXPECT_THAT(queues.allGeneralsQueue.find(1)->gids, ElementsAre(10001, 0, 10002));
}

TEST(Queues, ACarriedCardIsLetGoWhenTheEditorCloses) {
    Organizer player;
    player.edit().add(2).press(player.placeAt(0)).wait(.6f);
    the<DlgGeneralPreinstall>().onClose();
    player.edit();
    EXPECT_TRUE(player.sees("text_empty"));
    EXPECT_FALSE(player.sees("btn_canel"));
}

TEST(Queues, TwentySevenFindAPlace) {
    Organizer player;
    player.edit().add(28).waitFor("您的隊列已經滿了");
    player.save();
    EXPECT_EQ(player.saved().size(), 27);
}

TEST(Queues, TheyOpenWithTheNumberOfGenerals) {
    struct {
        size_t generals;
        int open;
    } const table[] = {{30, 1}, {50, 2}, {89, 3}};
    for (const auto& [generals, open] : table) {
        Organizer player(generals);
        for (int i = 1; i <= 6; ++i)
            EXPECT_EQ(player.widget("btn_queue" + std::to_string(i)).touchable(), i <= open) << generals;
    }
}
