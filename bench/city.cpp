#include <algorithm>
#include <csignal>
#include <iostream>

#include "bench.h"
#include "core/tell.h"
#include "engine/Clock.h"
#include "engine/Network.h"
#include "game/cities/Buildings.h"
#include "game/entry/ViewLoadData.h"
#include "game/lobby/ViewContinue.h"
#include "game/map/LayerAreaMap.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "player.h"
#include "practice/Army.h"
#include "practice/RoomMap.h"
#include "practice/rules/Buildings.h"
#include "practice/tables.h"
#include "processes.h"

namespace {
constexpr int troops = 12, spearmen = 1;  // of 15 each

int homeOfPlayer() {
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (city.uid == the<RoleState>().uinfo.uid) return cid;
    return 0;
}

// With ten buildings and as many troops as have a place.
void settle(practice::Player& lord) {
    using namespace practice;
    auto& room = openRoom(lord.world, GameMode::NORMAL, 1);
    enter(room, lord);
    int home = 0, place = 0;
    for (const auto& [cid, city] : room.the<RoomMap>().cities)
        if (city.uid == lord.uid) home = cid;
    for (int position = 1; position <= buildingPlaces; ++position)
        room.the<practice::Buildings>().cities[home].push_back(
            {.id = position, .cid = home, .position = position, .bid = (1 + position % 3) * 10'000 + 2 * position});
    for (const auto& [gid, row] : tables().cfg_general)
        if (++place <= troops)
            lord.the<Army>().generals.add(
                {.gid = gid, .uid = lord.uid, .cid = home, .pos = place, .armynum = 500, .armytype = spearmen});
}
}  // namespace

static double enterRoom() {
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    return waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); });
}

static double enterCity() {
    tell(EnterCity{.cid = homeOfPlayer()});
    return waitUntil([] { return the<::Buildings>().all().size() == ::Buildings::places; });
}

pid_t openCity() {
    const auto server = logIn(settle);
    enterRoom();
    enterCity();
    return server;
}

pid_t leaveCity() {
    const auto server = openCity();
    tell(LeaveCity{});
    return server;
}

static double goToLobby() {
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
    return waitUntil([] { return the<SceneMain>().shows<ViewContinue>(); });
}

pid_t openTenRooms() {
    const auto server = logIn(settle);
    for (int room = 1; room < 10; ++room) {
        enterRoom();
        goToLobby();
    }
    enterRoom();
    return server;
}

// What has just come on the stage is seen for the first time after it.
static double look() {
    int frames = 20;
    return waitUntil([&] { return !--frames; });
}

static double leaveCityAgain() {
    tell(LeaveCity{});
    return look();
}

// From one edge of the map to the other, as fast as a finger sweeps. What moves mustn't stand still meanwhile: here all
// that passes between two pictures counts.
static double crossMap() {
    constexpr float sweep = 30;
    const auto show = [](float x) {
        const double before = Clock::steady();
        the<LayerAreaMap>().centreOn({x, 1000});
        showPicture();
        return 1000 * (Clock::steady() - before);
    };
    show(0);
    double slowest = 0;
    for (float x = 0; x < 4800; x += sweep) {
        Network::waitFor(.01);
        slowest = std::max(slowest, show(x));
    }
    return slowest;
}

void timeTheWays() {
    const auto server = logIn(settle);
    for (const auto& way : {goToLobby, enterRoom, enterCity, leaveCityAgain, crossMap}) {
        const double start = Clock::steady();
        const double onTheWay = way(), taken = Clock::steady() - start;
        std::cout << taken << ' ' << std::max(onTheWay, look()) << std::endl;
    }
    kill(server, SIGKILL);
}
