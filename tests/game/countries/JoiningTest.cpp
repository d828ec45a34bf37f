#include "engine/Settings.h"
#include "game/countries/DlgCountryApplyMsg.h"
#include "game/people/DlgPlayerDetail.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "practice/Delivery.h"
#include "practice/languages.h"
#include "tests/game/countries/Subject.h"

namespace {
struct Joining : testing::Test, Subject {
    Joining() {
        enter().openList();
        order("btn_apply");
    }
    void applyTo(const std::string& country, const std::string& message) {
        the<SceneMain>().showDialog<DlgCountryApplyMsg>(DlgCountryApplyMsg::joining, realm(country).country.id);
        frame();
        tap("tf_msg").type(message);
        order("btn_yes");
    }
    int people(const std::string& country) {
        const auto& all = the<Countries>().all;
        return std::ranges::find(all, country, &CountryRecord::name)->people;
    }
};
}  // namespace

TEST_F(Joining, AMinistersCardShowsALordWhoHasFought) {
    for (const auto& member : realm("西涼").members) {
        const auto card = ask({"Role@check", member.uid});
        EXPECT_GT(toint(card["gameTimes"]), toint(card["winTimes"]));
        if (toint(card["office"]) < offices::lobby) {  // the first victory and the tenth level lead out of it
            EXPECT_EQ(toint(card["winTimes"]), 0);
            EXPECT_LT(toint(card["level"]), 10);
        }
        EXPECT_EQ(card["lang"], practice::languageOf(me()));
        EXPECT_FALSE(ask({"General@check", member.uid}).empty());
    }
}

TEST_F(Joining, TheLongestNameOfACountryStaysInItsRow) {
    constexpr float edge = 14;
    practice::found(stranger("安國"), "大夏新王朝國");
    the<SceneMain>().closeAllDialogNotClear();
    openList();
    const auto& name = widget("大夏新王朝國");
    EXPECT_GE(name.toScene({}).x, name.parent()->toScene({edge, 0}).x);
}

TEST_F(Joining, AWelcomeApplicantIsCountedOnceAndHearsTheCountry) {
    const int before = people("西涼");
    applyTo("西涼", "求收留");
    EXPECT_FALSE(shows<DlgCountryApplyMsg>());
    EXPECT_EQ(the<Countries>().applied.country, realm("西涼").country.id);
    auto& king = server().world.player(realm("西涼").members.front().uid);
    as(king).ask({"Country@acceptApply", me().uid});
    me().push("Country@acceptApply", practice::pairOf(me()));  // as it may happen
    settle().frame();
    EXPECT_FALSE(shows<DlgCountriesApply>());
    EXPECT_EQ(people("西涼"), before + 1);
    EXPECT_EQ(the<RoleState>().country, realm("西涼").country.id);
    EXPECT_EQ(Settings::text("playerChatSet" + std::to_string(me().uid)), "1,0,1,1,1,1");
    compareCountries();

    order("btn_apply").order("btn_no");
    EXPECT_TRUE(the<Countries>().belongs());
    server().refuseOnce("Country@quit");
    order("btn_apply").order("btn_yes");
    EXPECT_TRUE(the<Countries>().belongs());
    wait(2);
    order("btn_apply").order("btn_yes");
    EXPECT_EQ(the<RoleState>().country, 0);
    EXPECT_EQ(people("西涼"), before);  // though both the answer and a push told it
    compareCountries();
}

TEST_F(Joining, WhatWouldBeRefusedIsntSent) {
    const struct {
        const char *message, *answer;
    } cases[] = {
        {"一二三四五六七八九十一二三四五", "申請消息請不要超過14字"}, {"收留,我", "不能包含"}, {"it's", "不能包含"}};
    for (const auto& [message, answer] : cases) {
        applyTo("西涼", message);
        EXPECT_TRUE(hears(answer)) << message;
        EXPECT_EQ(server().calls("Country@apply"), 0);
        EXPECT_EQ(the<DlgCountryApplyMsg>().ui.field("tf_msg").text(), message);
        if (sees("tf_text")) tap("btn_yes").frame();
        tap("btn_no").wait(2);
    }
    applyTo("西涼", "一二三四五六七八九十一二三四");
    EXPECT_EQ(server().calls("Country@apply"), 1);
}

TEST_F(Joining, ACountryIsntForgottenForAnAnswerThatWasOnItsWay) {
    auto& late = server().world.the<practice::Delivery>().answersLate;
    late = 1;
    DlgPlayerDetail::open(the<ViewContinue>());
    wait(.3f);
    late = 0;
    practice::join(realm("西涼"), me());
    me().push("Country@acceptApply", practice::pairOf(me()));
    wait(1);
    settle().frame();
    EXPECT_EQ(the<RoleState>().country, realm("西涼").country.id);
}

// Also while the player waits for another country's answer.
TEST_F(Joining, AnInvitationCanBeAccepted) {
    applyTo("東萊", "求收留");
    auto& king = server().world.player(realm("南越").members.front().uid);
    const bool lit = isLit("img_playerhead");
    as(king).ask({"Country@employ", me().uid});
    settle().frame();
    const auto& wanted = realm("南越").country;
    EXPECT_TRUE(the<Countries>().invites(wanted.id));
    EXPECT_EQ(isLit("img_playerhead"), lit);
    // It stands third.
    auto& list = the<DlgCountriesApply>().ui.scroll("scv_list");
    tapAt(list.toScene({780, list.height() - 2.5f * 76})).waitFor("您要接受邀請加入該國嗎？");
    order("btn_yes");
    EXPECT_EQ(practice::realmOf(me()), &realm("南越"));
    EXPECT_EQ(the<Countries>().mine.country.id, wanted.id);
    EXPECT_TRUE(realm("東萊").applicants.empty());
    compareCountries();
}
