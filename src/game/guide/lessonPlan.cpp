#include "lessonPlan.h"

#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/config/Database.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/tutorial.h"

namespace {
constexpr int march = 9, victory = 14;  // guides

bool holdsPrize() {
    const auto* city = the<Cities>().citysInfo.find(tutorialRoom::firstPrize);
    return city && the<RoleState>().isSelf(city->uid);
}
}  // namespace

std::vector<CfgGuide> stepsOf(int guide) {
    return the<Database>().ask<CfgGuide>("select * from cfg_guide where id = ? order by step", {guide});
}

bool goesOn(int guide) {
    if (guide == march && holdsPrize()) return true;
    const auto steps = stepsOf(guide);
    return !steps.empty() && steps.back().continue_ > 0;
}

bool isFirstBattle() {
    const auto& user = the<RoleState>();
    const auto* city = the<Cities>().citysInfo.find(tutorialRoom::firstPrize);
    return isGuideRoom() && user.uinfo.guideStep == march && !user.in_guide && city && city->battleId > 0;
}

int guideDue() {
    const int ended = the<RoleState>().uinfo.guideStep;
    if (ended >= tutorialOver) return 0;
    if (ended < march && !isGuideRoom()) return 0;  // these lessons need the tutorial's cities
    return ended == 0 || ended == victory || goesOn(ended) ? ended + 1 : 0;
}
