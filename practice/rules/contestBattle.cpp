#include <algorithm>

#include "Match.h"
#include "contest.h"
#include "game/store/records/Ending.h"
#include "practice/Letters.h"
#include "practice/RoomMap.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"

// The emperor's contest once its camps are complete.
namespace practice {
namespace {
Seat seatOf(const Contest& contest, const ContestRole& role) {
    const auto* lord = contest.lords.find(role.camp);
    return {role.camp, role.position, lord ? lord->uname : ""};
}
}  // namespace

Room& battleOf(World& world) {
    auto& contest = contestNow(world);
    if (!contest.record.id || contest.record.idleTs > world.now()) refuse("爭奪戰尚未開始");
    auto& room = world.room(contest.record.id);
    if (room.the<Match>().pace) return room;
    // Camps of players come first: there are fewer main cities than camps.
    for (const auto& [camp, lord] : contest.lords)
        for (const auto& [uid, role] : contest.roles)
            if (isRival(uid) && role.camp == camp) enter(room, world.player(uid), seatOf(contest, role));
    startMatch(room);
    return room;
}

// A lord who comes late finds his heroes fighting, unless his camp has fallen.
void joinContest(Player& lord) {
    auto& room = battleOf(lord.world);
    auto& contest = lord.world.the<Contest>();
    const auto role = contest.roles.find(lord.uid);
    if (role == contest.roles.end()) refuse("您沒有報名");
    const auto* camp = room.the<RoomMap>().camps.find(role->second.camp);
    if (role->second.state != 1 || role->second.receiveAward || (camp && camp->state)) refuse("您已退出皇帝爭奪戰");
    if (role->second.camp)
        enter(room, lord, seatOf(contest, role->second));
    else
        enter(room, lord);
}

bool hasPlayer(Room& room, int64_t camp) {
    const auto& map = room.the<RoomMap>();
    const auto plays = [](const RoomRole& mate) { return !isRival(mate.uid) && mate.state == Ending::playing; };
    if (std::ranges::any_of(membersOf(map, camp), plays)) return true;
    const auto& contest = room.world.the<Contest>();
    return contest.record.id == room.rid && std::ranges::any_of(contest.roles, [&](const auto& entry) {
               const auto& [uid, role] = entry;
               return !isRival(uid) && role.camp == camp && role.state == 1 && !map.roles.find(uid);
           });
}

void quitContest(Player& lord) {
    auto& roles = lord.world.the<Contest>().roles;
    if (const auto role = roles.find(lord.uid); role != roles.end()) role->second.receiveAward = 1;
}

// They can only look on from now on, but get what their camp has won.
void consoleAbsent(Room& room) {
    const auto& map = room.the<RoomMap>();
    for (auto& [uid, role] : room.world.the<Contest>().roles) {
        const auto* camp = map.camps.find(role.camp);
        if (isRival(uid) || role.state != 1 || role.receiveAward || map.roles.find(uid) || !camp || !camp->state)
            continue;
        role.receiveAward = 1;
        write(room.world.player(uid), "皇帝爭奪戰", "您未能到場，將士們仍為您帶回了戰利品。",
              from<Awards>(camp->award));
    }
}
}  // namespace practice
