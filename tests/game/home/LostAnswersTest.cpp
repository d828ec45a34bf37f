#include "game/connection/news.h"
#include "game/entry/ViewLoadData.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Friends.h"
#include "game/store/Generals.h"
#include "game/store/Memberships.h"
#include "game/store/Queues.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "tests/Guest.h"
#include "tests/changes.h"

namespace {
// What the player has done, and what came of it.
Json deeds() {
    const auto& user = the<RoleState>();
    auto own = the<Cities>().citysInfo;
    auto garrisons = the<Cities>().garrisons;
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (!user.isSelf(city.uid)) own.erase(cid), garrisons.erase(cid);
    return {{"role", user.uinfo},
            {"items", the<Bag>().items},
            {"uses", the<Bag>().itemUseInfo},
            {"tasks", the<Tasks>().taskInfo},
            {"memberships", the<Memberships>().VipInfo},
            {"generals", the<Generals>().generalsInfo},
            {"formations", the<Queues>().allGeneralsQueue},
            {"cities", own},
            {"garrisons", garrisons},
            {"marches", the<Roads>().roomTeams},
            {"scouts", the<Roads>().detectInfo},
            {"blocked", the<Friends>().blackList}};
}
}  // namespace

// Whatever the answer alone would have told: here nobody listens to it.
TEST(LostAnswers, HideNothingFromAPlayerWhoWaitsOn) {
    Guest player;
    player.enterRoom().settle();
    player.me().the<practice::Belongings>().tasks.mainTask[0].finish = 1;
    auto& rude = player.meet("伯符");
    auto& ally = player.meet("公瑾");
    player.as(ally).ask({"Alliance@acceptAlly", player.ask({"Alliance@applyAlly", ally.uid}).value("id", Json())});
    player.me().the<practice::Belongings>().items.add({.itemid = Item::partingLetter, .amount = 1});
    player.settle();
    player.server().world.the<practice::Delivery>().sparing = true;

    const auto& user = the<RoleState>();
    const auto& cities = the<Cities>();
    const auto isHis = [&](const auto& city) { return user.isSelf(city.second.uid); };
    const int home = std::ranges::find_if(cities.citysInfo, isHis)->first;
    const int neighbour = cities.getCfgCityInfoByCid(home)->relation.front();
    const int gid = the<Generals>().generalsInfo.begin()->first;
    const std::vector<Json> calls = {{"Task@fetchMainTask", 1},  {"City@addReserve", home, 1},
                                     {"City@upgradeCity", home}, {"General@allot", gid, home, 1, 100},
                                     {"Map@detect", neighbour},  {"Map@expedition", home, neighbour, {gid}},
                                     {"Friend@black", rude.uid}, {"Alliance@abolishAlli", ally.uid}};
    for (const auto& call : calls) player.ask(call);
    player.me().the<practice::Army>().queues.add({.pos = 1, .name = "先鋒"});  // it takes thirty generals
    const auto before = deeds();
    EXPECT_EQ(user.uinfo.alliance, ally.uid);
    tell(WaitedOn{});
    player.wait(1);
    player.settle();
    const auto after = deeds();
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("img_mapinfo", 20);
    player.settle();
    EXPECT_EQ(changes(after, deeds()), Json::array());
    for (const auto* what : {"role", "uses", "tasks", "generals", "formations", "cities", "scouts", "blocked"})
        EXPECT_NE(before[what], after[what]) << what;
}
