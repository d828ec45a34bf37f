#include "weekend.h"

#include <algorithm>

#include "companions.h"
#include "friends.h"
#include "game/store/formulas/gameDay.h"
#include "game/store/formulas/roomTier.h"
#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/servers.h"
#include "practice/tables.h"

namespace practice {
namespace {
constexpr int64_t day = 86'400, week = 7 * day;

int64_t fridayOf(int64_t now) {
    const auto first = gameDay(day);  // of 1970
    return first + (gameDay(now) - first) / week * week;
}

void tell(World& world, const WeekendTeam& team, const std::string& what, const Json& data = {}) {
    for (const auto uid : team.members) world.player(uid).push("WeekendGame@" + what, data);
}

WeekendMember memberOf(const WeekendTeam& team, Player& player) {
    auto member = from<WeekendMember>(player.role());
    member.position = int(std::ranges::find(team.members, player.uid) - team.members.begin()) + 1;
    return member;
}

int tierOf(const WeekendTeam& team, Player& player) {
    return roomTier(tables(), team.queue.mode, player.role().office);
}
int tierOf(World& world, const WeekendTeam& team) { return tierOf(team, world.player(team.queue.uid)); }

WeekendInvitation invitationOf(World& world, const WeekendTeam& team) {
    const auto& leader = world.player(team.queue.uid).role();
    return {.queue = leader.uid, .uname = leader.uname, .force = leader.force};
}

void dissolve(World& world, int64_t leader) {
    auto& teams = world.the<WeekendTeams>().byLeader;
    const auto team = teams.at(leader);
    for (const auto uid : team.invited) world.player(uid).push("WeekendGame@cancelApply", leader);
    teams.erase(leader);
}
}  // namespace

WeekendEvent weekendAt(int64_t now) {
    const auto friday = fridayOf(now), saturday = friday + day;
    const int mode = friday / week % 2 ? GameMode::WGEMPEROR : GameMode::LYC;
    return {.mode = now < saturday ? 0 : mode, .nextMode = mode, .sts = saturday, .ets = friday + 3 * day};
}

bool weekendRuns(int64_t now) {
    const auto event = weekendAt(now);
    return event.mode && now < event.ets;
}

WeekendTeam* teamOf(Player& member) {
    for (auto& [leader, team] : member.world.the<WeekendTeams>().byLeader)
        if (std::ranges::count(team.members, member.uid)) return &team;
    return nullptr;
}

WeekendTeam& teamLedBy(World& world, int64_t leader) {
    auto& teams = world.the<WeekendTeams>().byLeader;
    const auto found = teams.find(leader);
    if (found == teams.end()) refuse("隊伍已經解散");
    return found->second;
}

WeekendTeamInfo infoFor(Player& player) {
    WeekendTeamInfo info;
    auto& world = player.world;
    if (const auto* team = teamOf(player)) {
        info.queue = team->queue;
        for (const auto uid : team->members) info.member.push_back(memberOf(*team, world.player(uid)));
        for (const auto uid : team->invited) info.invite.push_back(memberOf(*team, world.player(uid)));
    }
    for (const auto& [leader, team] : world.the<WeekendTeams>().byLeader)
        if (std::ranges::count(team.invited, player.uid)) info.apply.push_back(invitationOf(world, team));
    return info;
}

// ---- A team

WeekendTeam& foundTeam(Player& leader) {
    const WeekendQueue queue = {.uid = leader.uid, .mode = weekendAt(leader.world.now()).nextMode};
    auto& team = leader.world.the<WeekendTeams>().byLeader[leader.uid];
    team = {.queue = queue, .members = {leader.uid}, .invited = {}, .changedTs = leader.world.now()};
    return team;
}

void invite(WeekendTeam& team, Player& guest) {
    const auto places = size_t(tables().cfg_weekend_game.find(team.queue.mode)->memberNum);
    if (team.queue.state != WeekendQueue::forming) refuse("隊伍正在匹配中");
    if (std::ranges::count(team.members, guest.uid) || std::ranges::count(team.invited, guest.uid))
        refuse("已經邀請過該好友");
    if (team.members.size() + team.invited.size() >= places) refuse("隊伍已滿");
    if (!areFriends(guest.world.player(team.queue.uid), guest.uid)) refuse("對方不是您的好友");
    if (tierOf(team, guest) != tierOf(guest.world, team)) refuse("對方的官職與您不同");
    team.invited.push_back(guest.uid);
    team.changedTs = guest.world.now();
    tell(guest.world, team, "invite", memberOf(team, guest));
    guest.push("WeekendGame@apply", invitationOf(guest.world, team));
}

void join(WeekendTeam& team, Player& guest) {
    if (!std::ranges::count(team.invited, guest.uid)) refuse("對方已取消邀請");
    if (team.queue.state != WeekendQueue::forming) refuse("隊伍正在匹配中");
    if (const auto* own = teamOf(guest); own && own->queue.state != WeekendQueue::forming) refuse("您正在匹配隊伍中");
    leaveTeam(guest);
    std::erase(team.invited, guest.uid);
    team.members.push_back(guest.uid);
    team.changedTs = guest.world.now();
    for (const auto uid : team.members)
        if (uid != guest.uid) guest.world.player(uid).push("WeekendGame@accept", memberOf(team, guest));
}

void turnDown(WeekendTeam& team, Player& guest) {
    if (std::erase(team.invited, guest.uid)) tell(guest.world, team, "refuse", guest.uid);
}

void uninvite(WeekendTeam& team, Player& guest) {
    if (!std::erase(team.invited, guest.uid)) refuse("對方已經回復");
    tell(guest.world, team, "cancelInvite", guest.uid);
    guest.push("WeekendGame@cancelApply", team.queue.uid);
}

void kick(WeekendTeam& team, Player& member) {
    if (member.uid == team.queue.uid || !std::ranges::count(team.members, member.uid)) refuse("對方已離開隊伍");
    if (team.queue.state != WeekendQueue::forming) refuse("隊伍正在匹配中");
    tell(member.world, team, "kick", member.uid);
    std::erase(team.members, member.uid);
}

// The others are told.
void leaveTeam(Player& member) {
    auto* team = teamOf(member);
    if (!team) return;
    if (team->queue.state != WeekendQueue::forming) refuse("隊伍正在匹配中");
    std::erase(team->members, member.uid);
    const bool leads = team->queue.uid == member.uid;
    tell(member.world, *team, leads ? "dismiss" : "leave", member.uid);
    if (leads) dissolve(member.world, member.uid);
}

// ---- The match

void seekMatch(WeekendTeam& team, World& world) {
    for (const auto uid : team.invited) world.player(uid).push("WeekendGame@cancelApply", team.queue.uid);
    team.invited.clear();
    team.queue.state = WeekendQueue::matching;
    team.queue.ts = world.now();
    tell(world, team, "matchStart", team.queue);
}

void stopSeeking(WeekendTeam& team, World& world) {
    team.queue.state = WeekendQueue::forming;
    tell(world, team, "matchCancel");
}

namespace {
constexpr int64_t search = 36;  // seconds; a leader may think better of it after 30

// Members who are in another match by now are left out. The others lose their open invitations.
void seat(Room& room, const WeekendTeam& team, int64_t camp) {
    int position = 0;
    for (const auto uid : team.members)
        if (auto& lord = room.world.player(uid); !lord.role().rid) {
            endOffers(lord);
            enter(room, lord, Seat{camp, ++position, room.world.player(team.queue.uid).role().uname});
        }
}

void play(World& world, int mode, int tier, const std::vector<WeekendTeam>& teams) {
    auto& room = openRoom(world, mode, tier);
    int64_t camp = 0;
    for (const auto& team : teams) seat(room, team, ++camp);
    const auto lords = room.players();
    if (lords.empty()) return void(world.rooms.erase(room.rid));
    startMatch(room);
    for (auto* lord : lords) callIntoRoom(*lord, "WeekendGame@matchOver");
}
}  // namespace

// Its game is over, though nobody has dissolved it.
void endLastWeekend(World& world) {
    const auto event = weekendAt(world.now());
    for (const auto& [leader, team] : std::map(world.the<WeekendTeams>().byLeader)) {
        if (team.queue.mode == event.nextMode && world.now() < event.ets) continue;
        tell(world, team, "dismiss", leader);
        dissolve(world, leader);
    }
}

// Once a team has waited long enough, it meets all others of its mode and rank that wait. A team ends with its match.
void findMatch(World& world) {
    auto& teams = world.the<WeekendTeams>().byLeader;
    const auto waitsLong = [&world](const auto& entry) {
        return entry.second.queue.state == WeekendQueue::matching && entry.second.queue.ts + search <= world.now();
    };
    const auto first = std::ranges::find_if(teams, waitsLong);
    if (first == teams.end()) return;
    const int mode = first->second.queue.mode, tier = tierOf(world, first->second);
    const size_t most = mode == GameMode::LYC ? 2 : 12;
    std::vector<WeekendTeam> met = {first->second};
    for (const auto& [leader, team] : teams)
        if (leader != first->first && team.queue.state == WeekendQueue::matching && team.queue.mode == mode &&
            tierOf(world, team) == tier && met.size() < most)
            met.push_back(team);
    for (const auto& team : met) teams.erase(team.queue.uid);
    play(world, mode, tier, met);
}

// ---- What it brings

WeekendScore& scoreOf(Player& player) {
    auto& purse = player.the<WeekendPurse>();
    if (const auto friday = fridayOf(player.world.now()); purse.week != friday) {
        purse.week = friday;
        purse.score.ccExchange = purse.score.jzExchange = 0;
    }
    return purse.score;
}

namespace {
int64_t earn(Player& player, int mode, int64_t points) {
    const int tier = std::max(roomTier(tables(), mode, player.role().office), 2);
    const int64_t limit = 5000 + 1000 * tier;
    auto& purse = player.the<WeekendPurse>();
    if (const auto event = fridayOf(player.world.now()); purse.event != event) purse.event = event, purse.earned = 0;
    const auto paid = std::clamp<int64_t>(limit - purse.earned, 0, points);
    purse.earned += paid;
    scoreOf(player).score += paid;
    return paid;
}
}  // namespace

int64_t earnForPlace(Player& player, int mode, int rank) {
    if (mode == GameMode::LYC) return earn(player, mode, rank == 1 ? 2000 : 400);
    constexpr std::pair<int, int> places[] = {{1, 6000}, {5, 4500}, {15, 3000}, {30, 1500}, {40, 500}};
    for (const auto& [last, points] : places)
        if (rank <= last) return earn(player, mode, points);
    return 0;
}

int64_t earnForVictories(Player& player, int mode, int camps) {
    constexpr int each = 300;
    return mode == GameMode::LYC ? 0 : earn(player, mode, int64_t(each) * camps);
}
}  // namespace practice
