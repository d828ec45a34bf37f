#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/languages.h"
#include "practice/rules/contest.h"

// Between the sign-up and the battle heroes follow the lords.
namespace practice {
namespace {
constexpr int longestPaper = 100;

ContestRole& roleOf(Player& me) {
    auto& roles = contestNow(me.world).roles;
    if (!roles.contains(me.uid)) refuse("您沒有報名");
    return roles.at(me.uid);
}

ContestRole& ownCamp(Player& me) {
    auto& role = roleOf(me);
    if (role.position != 1) refuse("只有諸侯才能這樣做");
    return role;
}

// A hero who has come to the player's hall.
ContestRole& heroOf(Player& me, int64_t uid) {
    auto& lord = ownCamp(me);
    auto& roles = contestNow(me.world).roles;
    const auto hero = roles.find(uid);
    if (hero == roles.end() || uid == me.uid || hero->second.camp != lord.camp) refuse("該英雄已離開");
    return hero->second;
}

bool isOver(World& world, int64_t ContestRecord::*deadline) {
    return contestNow(world).record.*deadline <= world.now();
}

std::vector<HeroRecord> hallOf(World& world, int64_t camp) {
    auto& contest = contestNow(world);
    std::vector<HeroRecord> heroes;
    for (const auto& [uid, role] : contest.roles) {
        if (!camp || role.camp != camp || contest.joined[uid] > world.now()) continue;
        const auto& lord = world.player(uid).role();
        heroes.push_back({uid, lord.uname, lord.force, role.position, role.state, contest.joined[uid]});
    }
    return heroes;
}
}  // namespace

CALL(Emperor, getSeignior, Player& me) {
    std::vector<LordRecord> all;
    for (const auto& [camp, lord] : contestNow(me.world).lords) {
        all.push_back(lord);
        all.back().paper = translated(lord.paper, languageOf(me));
    }
    return all;
}

CALL(Emperor, getEnlist, Player& me, int64_t camp) { return hallOf(me.world, camp); }

CALL(Emperor, getEnlistNum, Player& me) {
    std::vector<FollowingRecord> all;
    for (const auto& [camp, lord] : contestNow(me.world).lords)
        all.push_back({camp, int(hallOf(me.world, camp).size()) - 1});
    return all;
}

CALL(Emperor, getMyCampRole, Player& me) {
    std::vector<MateRecord> members;
    for (const auto& hero : hallOf(me.world, roleOf(me).camp))
        if (hero.state == 1) members.push_back({hero.uid, hero.uname, hero.force, hero.position, hero.position});
    return members;
}

CALL(Emperor, enlist, Player& me, int64_t camp) {
    auto& hero = roleOf(me);
    auto& contest = contestNow(me.world);
    if (isOver(me.world, &ContestRecord::enlistTs)) refuse("投效已截止");
    if (hero.camp || hero.state || !contest.lords.find(camp)) refuse("當前狀態無法進行操作");
    hero.camp = camp;
    contest.joined[me.uid] = me.world.now();
    me.world.player(contest.lords.find(camp)->uid).push("Emperor@enlist", hero);
    return {};
}

CALL(Emperor, cancel, Player& me, int64_t camp) {
    auto& hero = roleOf(me);
    if (hero.camp != camp || hero.state) refuse("當前狀態無法進行操作");
    hero.camp = 0;
    me.world.player(contestNow(me.world).lords.find(camp)->uid).push("Emperor@cancel", hero);
    return {};
}

CALL(Emperor, employ, Player& me, int64_t uid) {
    auto& hero = heroOf(me, uid);
    if (isOver(me.world, &ContestRecord::enlistTs)) refuse("納賢已截止");
    if (hero.state) return {};
    if (heroesOf(contestNow(me.world), hero.camp) >= mostHeroes) refuse("接納人數不能超過2人");
    hero.state = 1;
    me.world.player(uid).push("Emperor@employ", hero);
    return {};
}

CALL(Emperor, fire, Player& me, int64_t uid) {
    auto& hero = heroOf(me, uid);
    if (isOver(me.world, &ContestRecord::employTs)) refuse("納賢已截止");
    hero.state = 0;
    me.world.player(uid).push("Emperor@fire", hero);
    return {};
}

CALL(Emperor, setPaper, Player& me, std::string paper) {
    const auto camp = ownCamp(me).camp;
    if (paper.empty() || utf8len(paper) > longestPaper) refuse("檄文最多100字");
    contestNow(me.world).lords.find(camp)->paper = paper;
    return {};
}
}  // namespace practice
