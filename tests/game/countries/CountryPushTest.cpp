#include "game/connection/push.h"
#include "game/people/DlgPlayerDetail.h"
#include "game/store/RoleState.h"
#include "practice/call.h"
#include "tests/game/countries/Subject.h"

namespace {
bool isShown(const Node& node) { return node.visible() && (!node.parent() || isShown(*node.parent())); }

// All texts and pictures that can be seen.
std::string drawn(const Node& node) {
    if (!node.visible()) return "";
    std::string all;
    if (const auto* label = dynamic_cast<const Label*>(&node)) all += label->text() + "\n";
    if (const auto* image = dynamic_cast<const Image*>(&node)) all += image->picture() + "\n";
    for (const auto& child : node.children()) all += drawn(*child);
    return all;
}

enum Open { nothing, profile, list, applying, management, reviewing };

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
        if (open == profile) order("img_playerhead");
        if (open == list || open == applying) openList();
        if (open == management || open == reviewing) openManagement();
        if (open == applying) order("btn_apply");
        if (open == reviewing) order("btn_ApplyList");
    }
    Dlg& dialog(Open open) const {
        if (open == profile) return the<DlgPlayerDetail>();
        if (open == list) return the<DlgCountriesList>();
        if (open == management) return the<DlgCountryManage>();
        return the<DlgCountriesApply>();
    }
    // As it is known here, without a question to the server.
    void show(Open open) {
        auto& scene = the<SceneMain>();
        if (open == profile) scene.showDialogNow<DlgPlayerDetail>();
        if (open == list) scene.showDialogNow<DlgCountriesList>();
        if (open == management) scene.showDialogNow<DlgCountryManage>(me().uid);
        if (open == applying) scene.showDialog<DlgCountriesApply>(DlgCountriesApply::joining);
        if (open == reviewing) scene.showDialog<DlgCountriesApply>(DlgCountriesApply::reviewing);
    }
    std::string lit() {
        std::string dots;
        const auto add = [&dots](const char* name, bool is) { dots += is ? name : ""; };
        const auto& lobby = the<ViewContinue>().ui["img_playerhead"];
        add("head ", lobby.child("img_tip")->visible());
        for (const auto* button : {"btn_country", "btn_cmanage"})
            add("profile ", shows<DlgPlayerDetail>() && isShown(*the<DlgPlayerDetail>().ui[button].child("img_tipc")));
        add("list ", shows<DlgCountriesList>() && the<DlgCountriesList>().ui["img_tipc"].visible());
        add("management ",
            shows<DlgCountryManage>() && the<DlgCountryManage>().ui["btn_ApplyList"].child("img_tip")->visible());
        return dots;
    }
};
}  // namespace

TEST(CountryPush, OnlyTheForemostOpenScreenShowsAMark) {
    const Json offer = {{"country", 3}}, applicant = {{"uid", 150}, {"uname", "客"}, {"msg", "求收留"}};
    const struct {
        bool rules;
        Open open;
        const char* push;
        Json data;
        const char* lit;
    } cases[] = {{false, nothing, "Country@employ", offer, "head "},
                 {false, profile, "Country@employ", offer, "profile "},
                 {false, list, "Country@employ", offer, "list "},
                 {false, applying, "Country@employ", offer, ""},
                 {true, nothing, "Country@apply", applicant, "head "},
                 {true, profile, "Country@apply", applicant, "profile "},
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
            court.frame();
            EXPECT_EQ(court.lit(), lit);
        }
}

// Whatever a push changes stands there as if the dialog had been opened afterwards, also if it was hidden meanwhile.
TEST(CountryPush, WhatIsOpenFollows) {
    struct Push {
        const char* name;
        Json data;
    };
    for (const bool rules : {false, true})
        for (const auto open : {profile, list, rules ? management : applying, rules ? reviewing : nothing}) {
            if (!open) continue;
            Court court(rules, open, false);
            const auto leaving = [](const practice::Realm& realm) {
                return CountryDeparture{realm.country.id, realm.members.back().uid, CountryMember::citizen, "誰"};
            };
            const Json applicant = {{"uid", 150}, {"uname", "客"}, {"msg", "求收留"}};
            const Json joined = {{"country", court.describe("南越")}, {"member", {{"uid", 1}, {"position", 3}}}};
            std::vector<Push> pushes = {{"Country@quit", leaving(court.realm("西涼"))}};
            const std::vector<Push> toRuler = {{"Country@apply", applicant},
                                               {"Country@cancelApply", applicant},
                                               {"Country@acceptEmploy", {{"uid", 151}, {"uname", "友"}, {"level", 9}}},
                                               {"Country@quit", rules ? Json(leaving(court.own())) : Json()},
                                               {"Country@expel", {}}},
                                    toOthers = {{"Country@employ", {{"country", 3}}},
                                                {"Country@refuseApply", {}},
                                                {"Country@acceptApply", joined},
                                                {"Country@expel", {}}};
            for (const auto& push : rules ? toRuler : toOthers) pushes.push_back(push);
            for (const auto& [name, data] : pushes) {
                SCOPED_TRACE(std::string(name) + " with " + std::to_string(open) + (rules ? " of the ruler" : ""));
                auto& dialog = court.dialog(open);
                const auto back = dialog.giveWay();
                handlePush(name, data);
                back();
                court.settle().frame();
                if (!dialog.view->onStage()) break;  // there is nothing more to see
                const auto look = [&] {
                    if (open == management) court.tap("btn_nations").frame();
                    return drawn(*dialog.view);
                };
                const auto seen = look();
                dialog.onClose();
                court.show(open);
                court.settle().frame();
                EXPECT_EQ(seen, look());
            }
        }
}

TEST(CountryPush, AnExpelledMemberStandsOutside) {
    for (const auto open : {nothing, list, management, reviewing}) {
        SCOPED_TRACE(open);
        Court court(true, open, false);
        handlePush("Country@expel", {});
        court.frame();
        EXPECT_EQ(the<RoleState>().country, 0);
        EXPECT_FALSE(court.shows<DlgCountryManage>() || court.shows<DlgCountriesApply>());
        EXPECT_EQ(court.shows<DlgCountriesList>(), open == list);
    }
}

TEST(CountryPush, AMinisterInheritsTheThroneAtOnce) {
    Subject player;
    auto& realm = player.realm("西涼");
    practice::join(realm, player.me()).position = CountryMember::minister;
    player.enter().openManagement();
    EXPECT_FALSE(player.sees("btn_revoke"));
    player.as(player.server().world.player(realm.members.front().uid)).ask({"Country@quit", player.me().uid});
    player.settle().frame();
    EXPECT_TRUE(player.sees("btn_revoke"));
    EXPECT_EQ(the<DlgCountryManage>().ui.label("Text_name").text(), player.me().role().uname);
    EXPECT_EQ(the<RoleState>().countryPosition, CountryMember::ruler);
}

TEST(CountryPush, RivalsActByThemselves) {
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
