#include "game/connection/push.h"
#include "practice/call.h"
#include "tests/game/countries/Subject.h"

namespace {
enum Open { nothing, list, applying, management, reviewing };

// Opened and closed before, or never built.
struct Court : Subject {
    Court(bool rules, Open open, bool before) {
        if (rules) rule();
        enter();
        if (before) {
            rules ? openManagement() : openList();
            order(rules ? "btn_ApplyList" : "btn_apply");
            the<SceneMain>().closeAllDialogNotClear();
        }
        if (open == list || open == applying) openList();
        if (open == management || open == reviewing) openManagement();
        if (open == applying) order("btn_apply");
        if (open == reviewing) order("btn_ApplyList");
    }
    std::string lit() {
        std::string dots;
        const auto add = [&dots](const char* name, bool is) { dots += is ? name : ""; };
        const auto& lobby = the<ViewContinue>().ui["img_playerhead"];
        add("head ", lobby.child("img_tip")->visible());
        add("list ", shows<DlgCountriesList>() && the<DlgCountriesList>().ui["img_tipc"].visible());
        add("management ",
            shows<DlgCountryManage>() && the<DlgCountryManage>().ui["btn_ApplyList"].child("img_tip")->visible());
        return dots;
    }
};
}  // namespace

TEST(CountryPush, TheForemostOfThoseConcernedTellsThePlayer) {
    const Json offer = {{"country", 3}}, applicant = {{"uid", 150}, {"uname", "客"}, {"msg", "求收留"}};
    const struct {
        bool rules;
        Open open;
        const char* push;
        Json data;
        const char* lit;
    } cases[] = {{false, nothing, "Country@employ", offer, "head "},
                 {false, list, "Country@employ", offer, "list "},
                 {false, applying, "Country@employ", offer, ""},
                 {true, nothing, "Country@apply", applicant, "head "},
                 {true, management, "Country@apply", applicant, "management "},
                 {true, reviewing, "Country@apply", applicant, ""},
                 {false, nothing, "Country@apply", applicant, ""}};
    for (const bool before : {false, true})
        for (const auto& [rules, open, push, data, lit] : cases) {
            SCOPED_TRACE(std::string(push) + " with " + std::to_string(open) + (before ? " again" : ""));
            Court court(rules, open, before);
            the<ViewContinue>().dots.lookBehind("img_playerhead");
            handlePush(push, data);
            handlePush(push, data);
            EXPECT_EQ(court.lit(), lit);
        }
}

TEST(CountryPush, WhoIsExpelledStandsOutside) {
    for (const auto open : {nothing, list, management, reviewing}) {
        SCOPED_TRACE(open);
        Court court(true, open, false);
        handlePush("Country@expel", {});
        EXPECT_EQ(the<UserData>().country, 0);
        EXPECT_FALSE(court.shows<DlgCountryManage>() || court.shows<DlgCountriesApply>());
        EXPECT_EQ(court.shows<DlgCountriesList>(), open == list);
    }
}

TEST(CountryPush, TheWorldsLordsActByThemselves) {
    Subject player;
    player.enter();
    auto& world = player.server().world;
    const auto pass = [&](int seconds) {
        for (int i = 0; i < seconds; i += 10) {
            world.ahead += 10;
            for (const auto& each : practice::eachSecond()) each(world);
        }
        player.settle();
    };
    pass(3600);
    EXPECT_FALSE(the<Countries>().invitations.empty());
    player.ask({"Country@apply", player.realm("西涼").country.id, "求收留"});
    pass(60);
    EXPECT_TRUE(player.realm("西涼").applicants.empty());
    EXPECT_EQ(the<Countries>().belongs(), practice::realmOf(player.me()) != nullptr);
}
