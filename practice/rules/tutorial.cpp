#include "tutorial.h"

#include <algorithm>

#include "Match.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/World.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int volunteers[] = {10018, 10019, 10020};  // they knock at his door in the first guide

// The client shows these, and counts only those of the last one itself. The first are in the chest that opens after the
// second guide, beside the player's purse.
const std::pair<int, Awards> gifts[] = {{2, {{Item::ug, 1000}, {Item::recruitOrder, 1}, {Item::tacticPack, 1}}},
                                        {11, {{Item::recruitOrder, 1}, {Item::soul, 50}}},
                                        {17, {{Item::tacticPack, 3}}}};
}  // namespace

bool isTutorial(Room& room) {
    return room.the<RoomMap>().mode == GameMode::NORMAL && room.the<RoomRecord>().type == tutorialRoom::type;
}

bool isVolunteer(int gid) { return std::ranges::count(volunteers, gid); }

bool needsTutorial(Player& lord) { return !lord.role().gameTimes && lord.role().guideStep < tutorialRoom::lastGuide; }

void beginTutorial(Player& lord) {
    auto& room = openRoom(lord.world, GameMode::NORMAL, tutorialRoom::type);
    for (const int gid : volunteers)
        if (!lord.the<Army>().generals.find(gid)) grant(lord, {{gid, 1}});
    enter(room, lord);
    give(room, tutorialRoom::outpost, lord.uid);
    begin(room);
    room.the<RoomRecord>().startTs = lord.world.now();  // bandits know no truce
}

bool isFirstPrize(Room& room, int cid) { return isTutorial(room) && cid == tutorialRoom::firstPrize; }

bool hasFinishedTutorial(Room& room, int64_t uid) {
    return isTutorial(room) && std::ranges::all_of(tutorialRoom::cities, [&](int cid) {
               return room.the<RoomMap>().cities.find(cid)->uid == uid;
           });
}

void endGuides(Player& lord, int ended) {
    auto& step = lord.role().guideStep;
    for (const auto& [guide, goods] : gifts)
        if (guide > step && guide <= ended) bring(lord, goods);
    step = std::max(step, ended);
}
}  // namespace practice
