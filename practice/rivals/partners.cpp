#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/Teams.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/challenges.h"
#include "practice/rules/companions.h"
#include "practice/rules/weekend.h"
#include "rivals.h"

// Rivals who are friends of a player come when he invites them, invite and challenge him themselves, and ask for
// another fight when he has beaten them.
namespace practice {
namespace {
constexpr int64_t thinking = 5, patience = 120, revenge = 60;  // seconds
constexpr int64_t firstIdea = 300, pause = 420;

bool isFree(Player& lord) { return !lord.role().rid && lord.the<Army>().generals.size(); }

struct Ideas {
    int64_t nextTs = 0, since = 0;  // since when the oldest offer waits
    int64_t avengedTs = 0;          // defeats before that have been avenged
    Dice dice;
    RECORD(nextTs, since, avengedTs, dice)
};

// ---- The next room

void answerOffer(Player& me, Ideas& ideas) {
    const auto offers = me.the<Teams>().offers;
    const auto asked = std::ranges::find_if(offers, [&me](const auto& offer) {
        return offer.owner == me.uid && isRival(offer.other) && me.world.players.contains(offer.other);
    });
    if (asked == offers.end()) return void(ideas.since = 0);
    if (!ideas.since) ideas.since = me.world.now();
    if (ideas.since + thinking > me.world.now()) return;
    auto& friendly = me.world.player(asked->other);
    isFree(friendly) && !me.role().rid ? beginTogether(friendly, asked->id) : endOffer(friendly, asked->id);
}

// ---- The weekend's team

void answerTeam(World& world, WeekendTeam& team) {
    if (team.changedTs + thinking > world.now()) return;
    for (const auto uid : std::vector(team.invited))
        if (auto& guest = world.player(uid); isRival(uid))
            return isFree(guest) ? join(team, guest) : turnDown(team, guest);
}

// The team plays once the player has come; if he doesn't, everybody goes home.
void lead(World& world, WeekendTeam& team) {
    if (!isRival(team.queue.uid) || team.queue.state != WeekendQueue::forming) return;
    if (team.members.size() > 1 && team.changedTs + 2 * thinking <= world.now()) return seekMatch(team, world);
    if (team.changedTs + patience <= world.now()) leaveTeam(world.player(team.queue.uid));
}

// ---- Ideas of their own

void propose(Player& me, Player& friendly, Dice& dice) {
    const auto* team = teamOf(me);
    const bool gathers = !team || (team->members.size() == 1 && team->queue.state == WeekendQueue::forming);
    const bool plays = areOfOneRank(me, friendly);  // in the same rooms
    if (plays && weekendRuns(me.world.now()) && gathers && !teamOf(friendly)) return invite(foundTeam(friendly), me);
    if (!plays || dice.roll(2)) return void(challenge(friendly, me));
    offerRoom(friendly, me);
}

void haveIdeas(Player& me, Ideas& ideas) {
    const auto now = me.world.now();
    if (!ideas.nextTs) ideas.nextTs = now + firstIdea;
    if (now < ideas.nextTs || me.role().rid) return;
    ideas.nextTs = now + pause;
    auto friends = friendsOf(me);
    std::erase_if(friends, [](auto* lord) { return !isFree(*lord); });
    if (!friends.empty()) propose(me, *ideas.dice.any(friends), ideas.dice);
}

void takeRevenge(Player& me, Ideas& ideas) {
    const auto due = me.world.now() - revenge, before = std::exchange(ideas.avengedTs, due);
    for (const auto& report : std::vector(me.the<Challenges>().reports))
        if (before && report.endTs > before && report.endTs <= due && report.atkUid == me.uid &&
            report.victory == me.uid && isRival(report.defUid) && me.world.players.contains(report.defUid))
            challenge(me.world.player(report.defUid), me);
}
}  // namespace

EACH_SECOND(Partners, playAlong) {
    std::vector<int64_t> leaders;
    for (const auto& [leader, team] : world.the<WeekendTeams>().byLeader) leaders.push_back(leader);
    for (const auto leader : leaders) {
        auto& teams = world.the<WeekendTeams>().byLeader;
        if (const auto team = teams.find(leader); team != teams.end()) answerTeam(world, team->second);
        if (const auto team = teams.find(leader); team != teams.end()) lead(world, team->second);
    }
    for (auto* player : presentPlayers(world)) {
        auto& ideas = player->the<Ideas>();
        answerOffer(*player, ideas);
        haveIdeas(*player, ideas);
        takeRevenge(*player, ideas);
    }
}
}  // namespace practice
