#include <gtest/gtest.h>

#include "practice/Belongings.h"
#include "practice/rules/Buildings.h"
#include "tests/practice/Achiever.h"

using namespace practice;

TEST(BuildersCards, FinishFromTheBagWhatIsUnderWay) {
    constexpr int residence = 10'000;
    Achiever lord;
    lord.world.the<Pace>().pace = 1;
    lord.play();
    grant(lord.me, {{Item::buildingCard, 1}, {Item::hallCard, 1}});
    for (const int card : {Item::buildingCard, Item::hallCard})
        EXPECT_THROW(lord.ask({"Role@useItem", card}), Refusal) << "nobody builds yet";

    lord.ask({"City@build", lord.home, residence, 1});
    lord.ask({"City@upgradeCity", lord.home});
    for (const int card : {Item::buildingCard, Item::hallCard}) lord.ask({"Role@useItem", card});
    EXPECT_EQ(roomOf(lord.me).the<practice::Buildings>().cities[lord.home].front().level(), 1);
    EXPECT_EQ(lord.map().cities.find(lord.home)->level, 2);
    EXPECT_EQ(lord.me.the<Belongings>().items.find(Item::hallCard)->amount, 0);
}
