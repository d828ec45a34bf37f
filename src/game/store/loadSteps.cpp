#include "loadSteps.h"

#include <algorithm>

#include "RoleState.h"

namespace {
using Steps = std::vector<LoadStep>;

// How far the bar is as each step begins, on the way to the lobby, to a match, to one that is only watched, and to a
// contest of camps; 0: it isn't needed there. The steps come in this order: the player's place in his camp before the
// cities, as it tells which are theirs.
struct Step {
    const char* call;
    int lobby, match, watched, contest;
};
// clang-format off
constexpr Step all[] = {
    {"Home@getConfig",             18, 12, 12, 12},
    {"Home@getGMConfig",           25, 15, 15, 15},
    {"music",                      30, 35, 35, 35},
    {"Role@getInfo",               36, 40, 40, 40},
    {"Outward@getOutward",         40, 40, 40, 40},
    {"Vip@getVipInfo",             41, 41, 41, 41},
    {"Emperor@getMyRole",           0,  0,  0, 42},
    {"AreaAct@getAreaActUserPush", 45, 45, 45, 45},
    {"Equip@getMyEquips",          50, 50, 50, 50},
    {"Task@getTasks",              99, 55, 55, 55},
    {"Map@getRoomInfo",             0, 65, 65, 65},
    {"Room@join",                   0, 70, 70, 70},
    {"General@getMyGenerals",      70, 72, 72, 72},
    {"General@getAllQueue",        80, 74, 74, 73},
    {"Map@getDetect",               0, 76,  0,  0},
    {"Role@getOutput",              0, 78,  0, 74},
    {"Role@getItems",              85, 80, 75, 75},
    {"Role@getItemLimitTs",        86, 81, 76, 76},
    {"Role@getItemUse",            90, 82, 77, 77},
    {"Map@getRoomCity",             0, 84, 80, 80},
    {"Map@getRoomRoles",            0, 92, 82, 82},
    {"Emperor@getCamp",             0,  0, 86, 86},
    {"Emperor@getMyCamp",           0,  0,  0, 87},
    {"Map@getRoleCity",             0, 88,  0, 88},
    {"Emperor@getMyGovernment",     0,  0,  0, 90},
    {"map",                         0, 93, 93, 93},
    {"Map@getRoomTeams",            0, 94, 94, 94},
    {"Map@getMyBattleTeams",        0, 95, 95, 95},
    {"Home@joinLobby",             95,  0,  0,  0},
    {"Friend@getBlackList",        97, 96, 96, 96},
    {"Charge@getChargeAward",      98, 98, 98, 98},
};
// clang-format on

Steps on(int Step::*way) {
    Steps steps;
    for (const auto& step : all)
        if (step.*way) steps.push_back({step.call, step.*way});
    std::ranges::stable_sort(steps, {}, &LoadStep::percent);
    return steps;
}

Steps without(const std::string& call, Steps steps) {
    std::erase_if(steps, [&](const LoadStep& step) { return step.call == call; });
    return steps;
}

// Each contest has a module of its own. Only the emperor's has affairs to be decided.
Steps contestOf(const std::string& module) {
    constexpr std::string_view emperors = "Emperor";
    auto steps = without("Emperor@getMyGovernment", on(&Step::contest));
    for (auto& step : steps)
        if (step.call.starts_with(emperors)) step.call.replace(0, emperors.size(), module);
    return steps;
}

const Steps lobby = on(&Step::lobby), room = on(&Step::match), watching = on(&Step::watched);
const Steps emperor = on(&Step::contest), weekend = contestOf("WGEmperor");
const Steps luoyang = without("Outward@getOutward", contestOf("WGLuoyang"));
}  // namespace

const Steps& loadSteps(bool toRoom) {
    const auto& user = the<RoleState>();
    if (user.isEmperor()) return emperor;
    if (user.in_watch) return watching;
    if (user.isWEmperor()) return weekend;
    if (user.isLYC()) return luoyang;
    return toRoom ? room : lobby;
}
