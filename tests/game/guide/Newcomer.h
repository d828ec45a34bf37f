#pragma once
#include "core/Config.h"
#include "game/entry/ViewLoadData.h"
#include "game/guide/DlgGuide.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "practice/RoomMap.h"
#include "practice/rules/Match.h"
#include "tests/Player.h"

// Somebody who plays for the first time, and does what the tutorial shows him.
struct Newcomer : Player {
    Newcomer() {
        server().world.the<practice::Pace>().pace = 60;
        logIn();
        me().role().guideStep = the<UserData>().uinfo.guideStep = 0;
    }
    // As a login does.
    Newcomer& enter() {
        if (!me().role().rid) ask({"Room@select", 1});
        the<UserData>().uinfo = me().role();
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        waitFor("img_mapinfo");
        settle();
        return *this;
    }
    int ended() { return the<UserData>().uinfo.guideStep; }
    bool learns() const { return the<UserData>().in_guide; }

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

private:
    Vec aimAtHole() const {
        const auto& halo = widget("img_halo1");
        return halo.parent()->toScene(halo.position());
    }
};
