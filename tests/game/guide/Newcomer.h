#pragma once
#include "core/Config.h"
#include "game/entry/ViewLoadData.h"
#include "game/guide/DlgGuide.h"
#include "game/guide/lessonPlan.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/tutorialRoom.h"
#include "practice/RoomMap.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "tests/Guest.h"

// Somebody who plays for the first time, and does what the tutorial shows him.
struct Newcomer : Guest {
    Newcomer() : Guest(1) {
        server().world.the<practice::Pace>().pace = 60;
        me().role().guideStep = the<RoleState>().uinfo.guideStep = 0;
    }
    // As a login does.
    Newcomer& enter() {
        if (!me().role().rid) ask({"Room@select", 1});
        the<RoleState>().uinfo = me().role();
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        waitFor("img_mapinfo", 30);  // much is asked on the way, and each answer may be late
        settle();
        return *this;
    }
    int ended() { return the<RoleState>().uinfo.guideStep; }
    bool learns() const { return the<RoleState>().in_guide; }

    // One tap: into the hole, or anywhere.
    Newcomer& follow() {
        const bool points = sees("img_halo1");
        if (points)
            tapAt(aimAtHole());
        else
            tapAt({the<Config>().GAME_SCREEN_SIZE.width / 2, 300});
        settle().wait(.4f);
        return *this;
    }
    // Until so many guides have ended, or nothing leads on.
    Newcomer& followUntil(int guide, int mostTaps = 120) {
        for (int tap = 0; tap < mostTaps && ended() < guide && learns(); ++tap) follow();
        settle();  // the last guide's end is reported, too
        return *this;
    }
    // All that he is taught before he goes his own way.
    Newcomer& learn() {
        enter().followUntil(9);
        EXPECT_EQ(ended(), 9);
        return waitForVictory().followUntil(12);
    }
    Newcomer& waitForVictory() {
        const auto victory = [] {
            return the<RoleState>().isSelf(the<Cities>().citysInfo.find(tutorialRoom::firstPrize)->uid);
        };
        waitUntil(victory, "the first victory", 120);
        settle();
        return *this;
    }
    // The last of the bandits' cities falls to him.
    Newcomer& conquer() {
        RoomCityRecord last;
        for (const int cid : tutorialRoom::cities) {
            const auto& city = *room().the<practice::RoomMap>().cities.find(cid);
            if (city.uid == me().uid) continue;
            last = city;
            practice::give(room(), cid, me().uid);
        }
        practice::fellTo(room(), last, me().uid);
        waitFor("btn_go", 30).wait(1);
        return *this;
    }
    // He does, and is led on into his first real match.
    Newcomer& win(bool leaves = false) {
        conquer();
        if (leaves) follow().enter().waitFor("btn_go", 30).wait(1);  // and comes back
        followUntil(14);
        EXPECT_EQ(ended(), 14);
        EXPECT_FALSE(learns());
        tap("btn_go").waitFor("btn_skip", 30).wait(.5f);
        followUntil(16);
        EXPECT_EQ(me().role().guideStep, 16);
        EXPECT_FALSE(learns());
        while (sees("btn_close")) tap("btn_close").wait(.5f);  // what is offered to him now
        return *this;
    }

private:
    Vec aimAtHole() const {
        const auto& halo = widget("img_halo1");
        return halo.parent()->toScene(halo.position());
    }
};
