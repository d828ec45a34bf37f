#include <algorithm>

#include "practice/rules/activities.h"

// Activities that show how the world's lords stand.
namespace practice {
namespace {
struct RankedLord {
    int64_t uid = 0;
    std::string uname;
    int force = 1, office = 1, officePoint = 0;
    RECORD(uid, uname, force, office, officePoint)
};

std::vector<RankedLord> bestLords(World& world, size_t count) {
    std::vector<RankedLord> lords;
    for (auto& [uid, player] : world.players)
        if (const auto& role = player.role(); role.uid)
            lords.push_back({uid, role.uname, role.force, role.office, role.officePoint});
    std::ranges::sort(lords, std::greater(),
                      [](const auto& lord) { return std::tuple(lord.office, lord.officePoint, -lord.uid); });
    lords.resize(std::min(lords.size(), count));
    return lords;
}

const Counts notice(5, [](Player&, Activity& own, bool) { own.serverEnd = own.ets; });

const Counts officePoints(18, [](Player& me, Activity& own, bool) { own.role = bestLords(me.world, 1).front(); });

const Counts rookies(29, [](Player& me, Activity& own, bool) {
    constexpr size_t places = 50;
    own.role = bestLords(me.world, places);
});

const Counts film(26, [](Player&, Activity& own, bool) { own.inList = 1; });
}  // namespace
}  // namespace practice
