#include "MyContest.h"

#include <algorithm>
#include <array>

#include "core/now.h"
#include "game/store/OfPlayer.h"
#include "game/store/RoleState.h"

static const OfPlayer<MyContest> ofPlayer;

void MyContest::take(const ContestRecord& found, const Json& mine) {
    *this = {};
    contest = found;
    foundTs = now();
    takeRole(mine);
}

void MyContest::takeRole(const Json& mine) {
    role = from<ContestRole>(mine);
    signedUp = mine.is_structured() && !mine.empty();
    placed = signedUp && !mine.value("position", Json()).is_null();
}

void MyContest::takeMates(const Json& reply) {
    mates = from<std::vector<MateRecord>>(reply);
    std::ranges::sort(mates, {}, [](const auto& mate) { return std::pair(mate.pos, mate.uid); });
}

void MyContest::takeLords(const Json& reply) {
    lords = from<std::vector<LordRecord>>(reply);
    std::ranges::sort(lords, {},
                      [this](const auto& lord) { return std::tuple(lord.camp != role.camp, lord.camp, lord.uid); });
}

void MyContest::takeFollowers(const Json& reply) {
    followers.clear();
    for (const auto& [camp, num] : from<std::vector<FollowingRecord>>(reply)) followers[camp] = num;
}

static void arrange(std::vector<HeroRecord>& heroes) {
    std::ranges::sort(heroes, {}, [](const auto& hero) { return std::tuple(hero.state != 1, hero.joinTs, hero.uid); });
}

// The lord himself is among them.
void MyContest::takeHeroes(int64_t camp, const Json& reply) {
    hall = camp;
    heroes = from<std::vector<HeroRecord>>(reply);
    std::erase_if(heroes, [](const auto& hero) { return hero.position == 1; });
    for (const auto& hero : heroes)
        if (hero.uid == the<RoleState>().uinfo.uid) role.state = hero.state;  // he may have been accepted meanwhile
    arrange(heroes);
    followers[camp] = int(heroes.size());
}

MyContest::Stage MyContest::stage(int64_t now) const {
    if (contest.idleTs <= now) return role.state == 1 && role.receiveAward <= 0 ? fighting : watching;
    if (now < contest.enlistTs) return placed && role.state != 2 ? gathering : onlooker;
    return role.state == 2 ? notSelected : role.state == 1 ? inCamp : leftOut;
}

bool MyContest::isOutdated(int64_t now) const {
    constexpr int settling = 2;  // seconds that it takes to name lords and seat heroes
    return std::ranges::any_of(std::array{contest.applyEts, contest.enlistTs, contest.idleTs},
                               [&](int64_t end) { return foundTs < end + settling && end + settling <= now; });
}

LordRecord* MyContest::lordOf(int64_t camp) {
    const auto found = std::ranges::find(lords, camp, &LordRecord::camp);
    return found == lords.end() ? nullptr : &*found;
}

void MyContest::follow(int64_t camp) {
    --followers[role.camp];
    ++followers[camp];
    role.camp = camp;
    const auto& me = the<RoleState>().uinfo;
    std::erase_if(heroes, [&me](const auto& hero) { return hero.uid == me.uid; });
    if (camp && camp == hall) heroes.push_back({.uid = me.uid, .uname = me.uname, .force = me.force, .joinTs = now()});
    arrange(heroes);
}

void MyContest::setAccepted(int64_t uid, bool accepted) {
    for (auto& hero : heroes)
        if (hero.uid == uid) hero.state = accepted;
}
