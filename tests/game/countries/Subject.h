#pragma once
#include "game/countries/DlgCountriesApply.h"
#include "game/countries/DlgCountriesList.h"
#include "game/countries/DlgCountryManage.h"
#include "game/lobby/ViewContinue.h"
#include "game/scene/SceneMain.h"
#include "game/store/Countries.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/lords.h"
#include "practice/rules/countries.h"
#include "tests/Guest.h"

// A player in the lobby, in a world of countries.
struct Subject : Guest {
    explicit Subject(int office = 6) : Guest(office) { me().role().level = 21; }

    Subject& enter() {
        enterLobby();
        return *this;
    }

    // A country of this player's own, with so many at court and in the fields.
    Subject& rule(int ministers = 2, int citizens = 3) {
        auto& realm = practice::found(me(), "新國");
        if (me().role().office == offices::emperor) practice::enthrone(me());
        for (int i = 0; i < ministers + citizens; ++i) {
            auto& lord = stranger("民" + std::to_string(i));
            practice::join(realm, lord).position = i < ministers ? CountryMember::minister : CountryMember::citizen;
        }
        return *this;
    }
    practice::Realm& own() { return practice::ownRealm(me()); }
    practice::Realm& realm(const std::string& name) {
        for (auto& [id, realm] : practice::realmsOf(server().world))
            if (realm.country.name == name) return realm;
        throw std::invalid_argument(name);
    }
    CountryRecord describe(const std::string& country) { return practice::describe(server().world, realm(country)); }
    practice::Player& stranger(const std::string& name) {
        auto& lord = server().world.addPlayer();
        lord.role() = {.uid = lord.uid, .uname = name, .level = 20, .office = 5};
        return lord;
    }
    practice::Player& applicant(const std::string& name) {
        auto& lord = stranger(name);
        as(lord).ask({"Country@apply", own().country.id, "求收留"});
        return lord;
    }

    Subject& openList() {
        DlgCountriesList::open(the<ViewContinue>());
        settle().frame();
        return *this;
    }
    Subject& openManagement() {
        DlgCountryManage::open(the<ViewContinue>());
        settle().frame();
        return *this;
    }
    Subject& order(const std::string& button) {
        tap(button);
        settle().frame();
        return *this;
    }
    // In passing, or in an alert.
    bool hears(const std::string& words) const {
        return sees(words) || (sees("tf_text") && contains(read("tf_text"), words));
    }
    template <class Dialog>
    bool shows() const {
        return the<SceneMain>().findDialog<Dialog>();
    }

    // What the client has counted is what the server would say.
    void compareCountries() {
        const auto& known = the<Countries>();
        EXPECT_EQ(toJson(known.all), ask({"Country@getCountryList"}));
        const auto mine = ask({"Country@getMyCountry"});
        EXPECT_EQ(known.belongs(), mine.is_object());
        if (!mine.is_object()) return;
        for (const auto* figure : {"id", "people", "cabinet", "point", "officeLimit", "levelLimit"})
            EXPECT_EQ(toJson(known.mine.country)[figure], mine["country"][figure]) << figure;
    }
};
