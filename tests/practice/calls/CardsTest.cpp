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

    for (const int place : {1, 2}) lord.ask({"City@build", lord.home, residence, place});
    lord.ask({"City@upgradeCity", lord.home});
    for (const int card : {Item::buildingCard, Item::hallCard}) lord.ask({"Role@useItem", card});
    for (const auto& building : roomOf(lord.me).the<practice::Buildings>().cities[lord.home])
        EXPECT_EQ(building.level(), 1) << "place " << building.position;
    EXPECT_EQ(lord.map().cities.find(lord.home)->level, 2);
    EXPECT_EQ(lord.me.the<Belongings>().items.find(Item::hallCard)->amount, 0);
}

TEST(MoraleCard, CountsForTheNextBattleAndNoLonger) {
    Achiever lord;
    lord.play();
    grant(lord.me, {{Item::moraleCard, 2}});
    const auto morale = [&] { return lord.me.the<Army>().generals.find(Achiever::liuBei)->morale; };
    const int before = morale();
    lord.ask({"Role@useItem", Item::moraleCard});
    EXPECT_THROW(lord.ask({"Role@useItem", Item::moraleCard}), Refusal) << "once is enough";
    lord.conquer();
    EXPECT_EQ(morale(), before + 5) << "what any victory brings";
    lord.ask({"Role@useItem", Item::moraleCard});
}
