#include "Match.h"

#include "Buildings.h"
#include "Luoyang.h"
#include "affairs.h"
#include "ends.h"
#include "engine/guard.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "marches.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/dailyUses.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"
#include "practice/tables.h"
#include "production.h"
#include "sieges.h"

namespace practice {
namespace {
constexpr int64_t payday = 60;    // seconds of the match
constexpr int64_t farewell = 60;  // after the end

bool hasVisitors(Room& room) {
    for (auto* player : everyPlayer(room.world))
        if (player->role().rid == room.rid || player->the<RoomPurse>().watched == room.rid) return true;
    return false;
}

void forgetScouts(Room& room) {
    const auto now = room.world.now();
    for (auto* lord : room.players()) {
        auto& scouts = lord->the<RoomPurse>().scouts;
        if (!scouts.size()) continue;
        for (const auto& [id, scout] : Table(scouts)) {
            if (scout.endTs > now) continue;
            lord->push("Map@outDetect", scout);
            scouts.erase(id);
        }
    }
}
}  // namespace

int64_t lasting(Room& room, int64_t seconds) {
    const auto pace = room.the<Match>().pace;
    return pace ? int64_t(std::ceil(double(seconds) / pace)) : seconds;
}

int64_t after(Room& room, int64_t seconds) { return room.world.now() + std::max<int64_t>(1, lasting(room, seconds)); }

double hoursOfWar(Room& room) {
    return double(room.world.now() - room.the<RoomRecord>().startTs) / double(lasting(room, 3600));
}

// An hour, as on a real server. Where time flies it is shorter: matches are decided within some twelve hours, and from
// 220 on lords may surrender.
int64_t yearOf(Room& room) {
    constexpr int usual = 3600, brief = 1440;
    return room.the<Match>().pace > 1 ? lasting(room, brief) : usual;
}

void begin(Room& room) {
    auto& match = room.the<Match>();
    if (match.pace) return;
    match.pace = room.world.the<Pace>().pace;
    match.settledTs = room.world.now();
    for (auto* lord : room.players()) countUsesAnew(*lord);  // elsewhere a match takes a day
    const bool luoyang = room.the<RoomMap>().mode == GameMode::LYC;
    constexpr double shorter = 12;  // than the others, even by its own clock
    if (luoyang) match.pace = std::max(1., match.pace / shorter);
    constexpr int minutesOfPeace = 3;  // in which only townships fall
    const int peace = luoyang ? tables().cfg_luoyang_attr.find(minutesOfPeace)->value * 60 : 3600;
    room.the<RoomRecord>().startTs = after(room, peace);
    if (luoyang) fortify(room);
}

void pass(Room& room) {
    auto& match = room.the<Match>();
    const auto now = room.world.now();
    if (match.overTs) return;
    finishWorks(room);
    endSieges(room);
    if (!match.overTs) arrive(room);
    if (match.overTs) return;
    if (now - match.settledTs >= lasting(room, payday)) {
        produce(room);
        raiseAffairs(room);
    }
    if (now % 10 == 0) forgetScouts(room);
    act(room);
    if (!match.overTs && now >= endTs(room)) timeIsUp(room);
}

void close(Room& room) {
    auto& world = room.world;
    const auto rid = room.rid;
    for (auto* lord : room.players()) {
        if (!isRival(lord->uid)) continue;
        goHome(*lord);
        lord->the<Rival>().hasPlayed = true;
    }
    world.rooms.erase(rid);
    seeOff(world);
}

EACH_SECOND(Match, pass) {
    std::vector<Room*> running;
    for (auto& [rid, room] : world.rooms)
        if (room.the<Match>().pace) running.push_back(&room);
    for (auto* room : running) {
        guarded([room] { pass(*room); });
        const auto& match = room->the<Match>();
        if (match.overTs && match.overTs + farewell <= world.now() && !hasVisitors(*room)) close(*room);
    }
}
}  // namespace practice
