#include "game/countries/DlgCountryApplySet.h"
#include "game/countries/DlgCountryChooseCabinet.h"
#include "game/store/Friends.h"
#include "game/store/formulas/offices.h"
#include "practice/Befriended.h"
#include "practice/Weeks.h"
#include "practice/rivals/courts.h"
#include "tests/game/countries/Subject.h"

namespace {
struct Ruling : testing::Test, Subject {
    Ruling() : Subject(offices::emperor) {
        rule().enter();
        openList();
        the<SceneMain>().closeAllDialogNotClear();
        openManagement();
    }
    std::string on(const std::string& panel, const std::string& label) {
        return Ui(the<DlgCountryManage>().ui[panel]).label(label).text();
    }
    int64_t uidOf(const std::string& name) {
        for (const auto& member : own().members)
            if (server().world.player(member.uid).role().uname == name) return member.uid;
        return 0;
    }
};
}  // namespace

TEST_F(Ruling, TheCabinetAndThePeopleAreCountedLikeOnTheServer) {
    order("btn_revoke").order("btn_yes");
    EXPECT_EQ(on("pnl_cabinet", "Text_cabinet"), "1");
    EXPECT_EQ(on("pnl_nations", "Text_people"), "4");
    compareCountries();

    order("任命閣員").order("img_role");
    EXPECT_FALSE(shows<DlgCountryChooseCabinet>());
    EXPECT_EQ(on("pnl_cabinet", "Text_cabinet"), "2");
    compareCountries();

    tap("btn_nations");
    order("btn_expel");
    server().refuseOnce("Country@expel");
    order("btn_yes");
    EXPECT_EQ(on("pnl_nations", "Text_people"), "3");
    wait(2);
    order("btn_expel").order("btn_yes");
    EXPECT_EQ(on("pnl_nations", "Text_people"), "2");
    compareCountries();
}

TEST_F(Ruling, ApplicantsAreAcceptedUntilTheCountryIsFull) {
    own().country.peopleMax = 5;
    the<Countries>().initAll(ask({"Country@getCountryList"}));
    the<Countries>().initMine(ask({"Country@getMyCountry"}));
    for (int i = 1; i <= 8; ++i) applicant("客" + std::to_string(i));
    settle().frame();
    EXPECT_TRUE(isLit("btn_ApplyList"));
    order("btn_ApplyList");
    EXPECT_FALSE(the<DlgCountryManage>().ui["btn_ApplyList"].child("img_tip")->visible());
    const auto& dialog = the<DlgCountriesApply>();
    EXPECT_TRUE(sees("客6"));
    tap("btn_next").frame();
    EXPECT_TRUE(sees("客8") && !sees("客6"));
    tap("btn_last").frame();

    order("btn_pass").order("btn_pass");
    EXPECT_EQ(own().count(CountryMember::citizen), 5);
    compareCountries();
    EXPECT_FALSE(widget("btn_pass").touchable());
    order("btn_refuse").order("btn_yes");
    EXPECT_EQ(own().applicants.size(), 5u);
    EXPECT_EQ(the<Countries>().applicants.size(), 5u);
    as(server().world.player(own().applicants.front().uid)).ask({"Country@cancelApply"});
    settle().frame();
    EXPECT_EQ(the<Countries>().applicants.size(), 4u);

    tap("btn_set").frame().tap("btn_o3").tap("btn_l2");
    order("btn_ok");
    EXPECT_FALSE(shows<DlgCountryApplySet>());
    compareCountries();
    EXPECT_TRUE(dialog.view->onStage());
}

TEST_F(Ruling, PointsAreWholeAndLimited) {
    const struct {
        const char *typed, *answer;
    } refused[] = {{"0", "請輸入正確的數值"},
                   {"二十", "請輸入正確的數值"},
                   {"1.5", "請輸入正確的數值"},
                   {"501", "請輸入正確的數值"},
                   {"201", "每人最多被發200積分"}};
    const auto give = [this](const std::string& points) {
        tap("scv_cabinet/btn_point").frame().tap("tf_msg").type(points);
        order("btn_yes");
    };
    for (const auto& [typed, answer] : refused) {
        give(typed);
        EXPECT_TRUE(sees(answer)) << typed;
        tap("btn_yes").tap("btn_no").frame();
    }
    EXPECT_EQ(server().calls("Country@givePoint"), 0);
    give("200");
    EXPECT_EQ(on("view_panel", "Text_left"), "300");
    EXPECT_FALSE(widget("scv_cabinet/btn_point").touchable());
    compareCountries();
}

TEST_F(Ruling, PointsOfManyYearsCanBeRead) {
    the<DlgCountryManage>().onClose();
    me().role().officePoint = 1'234'567;
    openManagement();
    const auto& ui = the<DlgCountryManage>().ui;
    const auto &points = ui["Text_officePoint"], &rules = ui["btn_rule"];
    EXPECT_LE(points.toScene({points.width(), 0}).x, rules.toScene({}).x);
}

TEST_F(Ruling, AFriendIsInvitedAndComes) {
    auto& known = stranger("友");
    me().the<practice::Befriended>() = {
        .pairs = {{.uid = known.uid, .taruid = me().uid, .uname = "友", .state = FriendRecord::friends}},
        .hasCompanion = true};
    the<Friends>().forgetLists();
    order("btn_addFriend").order("img_role");
    tap("btn_yes").waitFor("已發送歸化資訊");
    const auto citizen = as(known).ask({"Country@acceptEmploy", own().country.id});
    me().push("Country@acceptEmploy", citizen["member"]);  // twice
    settle().frame();
    EXPECT_EQ(on("pnl_nations", "Text_people"), "4");
    compareCountries();
}

TEST_F(Ruling, ADepartureToldTwiceCountsOnce) {
    order("任命閣員");
    EXPECT_TRUE(sees("scv_player/民3"));
    auto& leaving = server().world.player(uidOf("民3"));
    const CountryDeparture gone{own().country.id, leaving.uid, CountryMember::citizen, "民3"};
    as(leaving).ask({"Country@quit"});
    me().push("Country@quit", gone);
    me().push("Country@quit", CountryDeparture{own().country.id, 77, CountryMember::ruler, "誰"});
    settle().frame();
    EXPECT_FALSE(sees("scv_player/民3"));
    EXPECT_EQ(on("pnl_nations", "Text_people"), "2");
    compareCountries();
}

TEST_F(Ruling, TheTaskIsRewardedAndTheNoticeKept) {
    const auto wednesday = practice::weekOf(now()) + 2 * 86'400;
    server().world.ahead += double(std::max<int64_t>(wednesday - now(), 0));
    the<DlgCountryManage>().onClose();
    settle();
    openManagement().tap("btn_country_task").frame();
    EXPECT_EQ(read("Text_progress"), "(1/1)");
    order("btn_award");
    EXPECT_TRUE(sees("img_claimed"));
    EXPECT_FALSE(sees("btn_award"));
    compareAccounts();

    server().refuseOnce("Country@setCountryNotice");
    tap("btn_edit").frame().tap("tf_notice").type("秋收後出征");
    order("btn_editYes");
    EXPECT_TRUE(sees("pnl_edit"));
    wait(2);
    order("btn_editYes");
    EXPECT_EQ(own().notice, "秋收後出征");
    EXPECT_EQ(read("Text_notice"), "秋收後出征");
    tap("btn_edit").frame().tap("tf_notice").type("也許").tap("btn_editNo").frame();
    EXPECT_EQ(read("Text_notice"), "秋收後出征");
}

TEST_F(Ruling, AConsortIsSummonedTwiceADay) {
    const auto uid = uidOf("民4");
    ask({"Country@canonized", uid});
    the<DlgCountryManage>().onClose();
    openManagement().tap("btn_feipin").frame();
    EXPECT_TRUE(sees("民4夫人"));
    for (int i = 0; i < 2; ++i) {
        order("btn_play");
        EXPECT_TRUE(contains(read("Text_event"), "民4"));
        tap("btn_eventYes").frame();
    }
    EXPECT_FALSE(widget("btn_play").touchable());
    compareAccounts();
    order("btn_depose");
    EXPECT_FALSE(sees("民4夫人"));
    EXPECT_EQ(own().member(uid)->position, CountryMember::citizen);
}

TEST_F(Ruling, ALostThroneIsSeenAtOnce) {
    tap("btn_feipin").frame();
    practice::succeed(server().world, stranger("新帝").role());
    settle().frame();
    EXPECT_FALSE(sees("btn_feipin") || sees("pnl_feipin"));
    EXPECT_FALSE(sees("scv_cabinet/btn_point"));
    EXPECT_EQ(on("pnl_cabinet", "Text_cabinetMax"), std::to_string(own().country.cabinetMax));
}
