#pragma once
#include "game/lobby/ViewContinue.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "practice/Contest.h"
#include "practice/RoomMap.h"
#include "practice/rules/ends.h"
#include "tests/Player.h"

// A player of some office in a match that is about to end.
struct Contender : Player {
    explicit Contender(int mode = GameMode::NORMAL, int office = 3, const std::string& platform = "local")
        : Player(platform) {
        logIn();
        me().role().office = office;
        enterRoom(mode).settle();
        match = me().role().rid;
        const auto now = server().world.now();
        if (mode == GameMode::EMPEROR)
            server().world.the<practice::Contest>().record = {match, now - 3, now - 2, now - 1, 0};
    }

    Contender& win() {
        auto& rival = meet("敵");
        practice::giveUp(room(), rival.uid);
        return *this;
    }
    // Of the others the last one has a camp of his own.
    Contender& winWithCamp() {
        for (const auto* mate : {"甲", "乙"}) meet(mate);
        practice::giveUp(room(), meet("丙").uid);
        return *this;
    }
    Contender& lose() {
        meet("敵");
        meet("友");
        practice::giveUp(room(), me().uid);
        return *this;
    }

    bool inLobby() const { return the<SceneMain>().shows<ViewContinue>(); }
    bool inNextRoom() const {
        const auto& user = the<RoleState>();
        return the<SceneMain>().shows<ViewGameMain>() && (user.in_watch || user.uinfo.rid != match);
    }

    int64_t match;
};
