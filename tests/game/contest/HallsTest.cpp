#include "Candidate.h"

namespace {
// At the board of lords, while heroes look for one.
struct Visitor : Candidate {
    explicit Visitor(bool asLord) {
        signUp(asLord);
        goTo(times().applyEts + 1);
        enterLobby();
        tap("btn_emperor").waitFor("btn_princes").tap("btn_princes").waitFor("btn_worthy");
    }
};
}  // namespace

TEST(Halls, AHeroFollowsOneLordAndCanLeaveHimUntilHeIsAccepted) {
    Visitor hero(false);
    hero.tap("btn_worthy");
    const auto heroes = [&hero] { return std::stoi(hero.read("lbl_num")); };

    hero.waitFor("btn_get").tap("btn_get");
    hero.settle();
    EXPECT_EQ(hero.role().camp, 1);
    hero.tap("btn_close").waitFor("(應招中)");
    const int with = heroes();
    hero.tap("btn_worthy").waitFor("btn_get").tap("btn_get");
    hero.settle();
    EXPECT_EQ(hero.role().camp, 0);
    hero.server().refuseOnce("Emperor@enlist");
    hero.tap("btn_get").waitFor("伺服器繁忙").tap("btn_close").waitFor("btn_worthy");
    EXPECT_EQ(heroes(), with - 1);
    EXPECT_FALSE(hero.sees("(應招中)"));

    hero.tap("btn_worthy").waitFor("btn_get").tap("btn_get");
    hero.settle();
    hero.wait(12);  // the lord thinks about it
    hero.settle().frame();
    EXPECT_FALSE(hero.sees("btn_get")) << "he can't leave any more";
    hero.tap("btn_close").waitFor("(已應招)");
}

TEST(Halls, AHeroWithoutALordIsGivenOne) {
    Candidate hero;
    hero.signUp(false);
    hero.goTo(hero.times().enlistTs + 1).ask({"Emperor@getMyRole"});
    EXPECT_EQ(hero.role().state, 1);
    EXPECT_GE(hero.role().position, 2);
    for (const auto& [camp, lord] : hero.contest().lords) EXPECT_EQ(practice::heroesOf(hero.contest(), camp), 2);
}

TEST(Halls, EachDialogGivesWayToTheNextAndComesBackOnce) {
    Candidate hero;
    hero.signUp(false);
    hero.goTo(hero.times().employTs + 1);
    hero.enterLobby();
    constexpr const char* marks[] = {"btn_princes", "btn_worthy", "pnl_hero1", "btn_addF"};
    const auto seen = [&] {
        return std::ranges::count_if(marks, [&hero](const auto* mark) { return hero.sees(mark); });
    };
    hero.tap("btn_emperor");
    for (const auto* next : {"btn_princes", "btn_worthy", "pnl_hero1/img_role"}) hero.waitFor(next).tap(next);
    hero.waitFor("btn_addF");
    EXPECT_EQ(seen(), 1);
    for (const auto* mark : {"pnl_hero1", "btn_worthy", "btn_princes"}) {
        hero.tap("btn_close").frame();
        EXPECT_TRUE(hero.sees(mark));
        EXPECT_EQ(seen(), 1) << mark;
    }
    hero.tap("btn_close1").frame();
    EXPECT_EQ(seen(), 0);
}

TEST(Halls, ALordSeesHisHeroesComeAndTheBoardCountsThem) {
    Visitor lord(true);
    const auto before = lord.read("lbl_num");
    lord.tap("btn_worthy").waitFor("pnl_hero1");
    EXPECT_FALSE(lord.sees("btn_next"));
    lord.waitFor("btn_next", 90).tap("btn_close").waitFor("btn_worthy");
    EXPECT_EQ(before, "1");
    EXPECT_EQ(lord.read("lbl_num"), "4");
}

TEST(Halls, AHeroIsAcceptedWhileHeLooksAtTheBoard) {
    Visitor hero(false);
    hero.tap("btn_worthy");
    hero.waitFor("btn_get").tap("btn_get");
    hero.settle();
    hero.tap("btn_close").waitFor("(應招中)");
    hero.waitFor("(已應招)", 12).tap("btn_worthy").waitFor("pnl_hero1");
    EXPECT_FALSE(hero.sees("btn_get"));
}
