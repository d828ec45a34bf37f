#pragma once
#include <algorithm>

#include "game/activities/DlgActivity.h"
#include "game/scene/SceneMain.h"
#include "practice/rules/activities.h"
#include "tests/Guest.h"

constexpr int64_t hour = 3600, day = 24 * hour;

// In the lobby, in front of the activities. Time goes by game days, which begin at five in China.
struct Pages : testing::Test, Guest {
    void goTo(int64_t time) {
        server().world.ahead += double(time - now());
        settle();
    }
    void goToDayOf(int activity) {
        const auto isOn = [&] {
            const auto on = practice::activitiesOf(me());
            return std::ranges::any_of(on, [&](const auto* own) { return own->id == activity; });
        };
        for (int days = 0; !isOn() && days < 28; ++days) server().world.ahead += day;
        ASSERT_TRUE(isOn()) << activity;
        goTo(gameDay(now()) + 4 * hour);
    }
    const Activity& own(int activity) { return practice::activityOf(me(), activity); }

    void look() {
        if (the<SceneMain>().findDialog<DlgActivity>()) tap("btn_close").frame();
        tap("btn_activity");
        settle();
    }
    // The list may have to be scrolled.
    void choose(const std::string& title) {
        const auto tab = "scv_activity/" + title;
        for (int tries = 0; !sees(tab) && tries < 9; ++tries) drag("scv_activity", {0, 300});
        for (int tries = 0; !sees(tab) && tries < 9; ++tries) drag("scv_activity", {0, -300});
        tap(tab).frame();
    }
    void open(const std::string& title) {
        look();
        choose(title);
    }
};
