#include "practice/rules/challenges.h"

#include "practice/Army.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/friends.h"

namespace practice {
CALL(Challenge, getArray, Player& me) {
    std::string text;
    for (const int gid : formationOf(me)) text += (text.empty() ? "0," : ";0,") + std::to_string(gid);
    return text;
}

CALL(Challenge, saveArray, Player& me, std::vector<int> gids) {
    std::set<int> known;
    for (const int gid : gids)
        if (gid && (!me.the<Army>().generals.find(gid) || !known.insert(gid).second)) refuse("請選擇正確的武將");
    if (known.empty() || gids.size() > formationOf(me).size()) refuse("陣容不能為空");
    me.the<Challenges>().formation = gids;
    return {};
}

CALL(Challenge, challenge, Player& me, int64_t uid) {
    auto& other = me.world.player(uid);
    if (!areFriends(me, uid)) refuse("請選擇正確的好友進行挑戰");
    for (const auto& report : me.the<Challenges>().reports)
        if (report.atkUid == me.uid && report.defUid == uid && report.endTs > me.world.now())
            refuse("您正在與對方交戰");
    return {{"bid", challenge(me, other)}};
}

// The player's challenges that still go on, for the friends' list.
CALL(Challenge, getChallenge, Player& me) {
    auto running = Json::array();
    for (const auto& report : me.the<Challenges>().reports)
        if (report.atkUid == me.uid && report.endTs > me.world.now())
            running.push_back({{"defUid", report.defUid}, {"bid", report.bid}});
    return running;
}

CALL(Challenge, getChallengelog, Player& me) {
    auto over = me.the<Challenges>().reports;
    std::erase_if(over, [&me](const auto& report) { return report.endTs > me.world.now(); });
    return over;
}

CALL(Challenge, readChallengelog, Player& me, std::vector<int64_t> ids) {
    for (auto& report : me.the<Challenges>().reports)
        if (std::ranges::count(ids, report.bid))
            (report.atkUid == me.uid ? report.atkreadTs : report.defreadTs) = me.world.now();
    return {};
}

CALL(Challenge, clearChallengelog, Player& me, std::vector<int64_t> ids) {
    std::erase_if(me.the<Challenges>().reports,
                  [&ids](const auto& report) { return std::ranges::count(ids, report.bid); });
    return {};
}

// Tells all that ended since the last call, as a busy server skips seconds.
EACH_SECOND(Challenge, tellOfTheEnd) {
    const auto now = world.now();
    for (auto* player : everyPlayer(world)) {
        auto& known = player->the<Challenges>();
        const auto before = std::exchange(known.toldTs, now);
        for (const auto& report : known.reports)
            if (report.endTs > before && report.endTs <= now) player->push("Friend@friendChallenge", report);
    }
}
}  // namespace practice
