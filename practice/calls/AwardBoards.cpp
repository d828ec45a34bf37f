#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/players.h"
#include "practice/rules/activities.h"
#include "practice/tables.h"

// Activities that show how the world's lords stand.
namespace practice {
namespace {
struct RankedLord {
    int64_t uid = 0;
    std::string uname;
    int force = 1, office = 1, officePoint = 0;
    RECORD(uid, uname, force, office, officePoint)
};

template <class Takes>
std::vector<RankedLord> bestLords(World& world, size_t count, Takes takesPart) {
    std::vector<RankedLord> lords;
    for (auto& [uid, player] : world.players)
        if (const auto& role = player.role(); role.uid && takesPart(role))
            lords.push_back({uid, role.uname, role.force, role.office, role.officePoint});
    std::ranges::sort(lords, std::greater(),
                      [](const auto& lord) { return std::tuple(lord.office, lord.officePoint, -lord.uid); });
    lords.resize(std::min(lords.size(), count));
    return lords;
}

const Counts notice(ActivityId::rankingPrizes, [](Player&, Activity& own, bool) { own.serverEnd = own.ets; });

const Counts officePoints(ActivityId::officePoints, [](Player& me, Activity& own, bool) {
    own.role = bestLords(me.world, 1, [](const RoleRecord&) { return true; }).front();
});

const Counts film(ActivityId::film, [](Player&, Activity& own, bool) { own.inList = 1; });

// ---- The newcomers

// Rivals in low offices count as newcomers.
std::vector<RankedLord> bestRookies(World& world) {
    constexpr size_t places = 50;
    constexpr int highestOffice = 5;
    return bestLords(world, places,
                     [](const RoleRecord& lord) { return !isRival(lord.uid) || lord.office <= highestOffice; });
}

// Once it has closed it stays as it was. `info` then tells that the prize was sent.
const Counts rookies(ActivityId::rookieRanking, [](Player& me, Activity& own, bool) {
    if (own.info.empty()) own.role = bestRookies(me.world);
});

const Posts prizes(ActivityId::rookieRanking, [](Player& me, Activity& own, const Taker&) {
    constexpr int64_t shownClosed = 86'400;
    if (me.world.now() < own.ets - shownClosed || !own.info.empty()) return;
    const auto ranking = bestRookies(me.world);
    const auto place = std::ranges::find(ranking, me.uid, &RankedLord::uid) - ranking.begin() + 1;
    own.role = ranking;
    own.info.push_back(toJson(FetchedTier{ActivityId::rookieRanking, int(place), me.world.now()}));
    for (const auto& [last, band] : tables().cfg_activity_limitrookierank)
        if (place <= last) return write(me, own.title, "恭喜主公榜上有名，請查收附件。", band.award);
});
}  // namespace
}  // namespace practice
