#include "loadSteps.h"

#include "RoleState.h"

namespace {
using Steps = std::vector<LoadStep>;

Steps operator+(Steps first, const Steps& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

const Steps anyRoom = {
    {"Home@getConfig", 12}, {"Home@getGMConfig", 15},   {"music", 35},
    {"Role@getInfo", 40},   {"Outward@getOutward", 40}, {"Vip@getVipInfo", 41},
};

const Steps room = anyRoom + Steps{
                                 {"AreaAct@getAreaActUserPush", 45},
                                 {"Equip@getMyEquips", 50},
                                 {"Task@getTasks", 55},
                                 {"Map@getRoomInfo", 65},
                                 {"Room@join", 70},
                                 {"General@getMyGenerals", 72},
                                 {"General@getAllQueue", 74},
                                 {"Map@getDetect", 76},
                                 {"Role@getOutput", 78},
                                 {"Role@getItems", 80},
                                 {"Role@getItemLimitTs", 81},
                                 {"Role@getItemUse", 82},
                                 {"Map@getRoomCity", 84},
                                 {"Map@getRoleCity", 88},
                                 {"Map@getRoomRoles", 92},
                                 {"map", 93},
                                 {"Map@getRoomTeams", 94},
                                 {"Map@getMyBattleTeams", 95},
                                 {"Friend@getBlackList", 96},
                                 {"Charge@getChargeAward", 98},
                             };

const Steps lobby = {
    {"Home@getConfig", 18},
    {"Home@getGMConfig", 25},
    {"music", 30},
    {"Role@getInfo", 36},
    {"Outward@getOutward", 40},
    {"Vip@getVipInfo", 41},
    {"AreaAct@getAreaActUserPush", 45},
    {"Equip@getMyEquips", 50},
    {"General@getMyGenerals", 70},
    {"General@getAllQueue", 80},
    {"Role@getItems", 85},
    {"Role@getItemLimitTs", 86},
    {"Role@getItemUse", 90},
    {"Home@joinLobby", 95},
    {"Friend@getBlackList", 97},
    {"Charge@getChargeAward", 98},
    {"Task@getTasks", 99},
};

const Steps watching = anyRoom + Steps{
                                     {"AreaAct@getAreaActUserPush", 45},
                                     {"Equip@getMyEquips", 50},
                                     {"Task@getTasks", 55},
                                     {"Map@getRoomInfo", 65},
                                     {"Room@join", 70},
                                     {"General@getMyGenerals", 72},
                                     {"General@getAllQueue", 74},
                                     {"Role@getItems", 75},
                                     {"Role@getItemLimitTs", 76},
                                     {"Role@getItemUse", 77},
                                     {"Map@getRoomCity", 80},
                                     {"Map@getRoomRoles", 82},
                                     {"Emperor@getCamp", 86},
                                     {"map", 93},
                                     {"Map@getRoomTeams", 94},
                                     {"Map@getMyBattleTeams", 95},
                                     {"Friend@getBlackList", 96},
                                     {"Charge@getChargeAward", 98},
                                 };

// The player's place in the camp comes first: it tells which cities are theirs.
Steps contest(const std::string& module) {
    return anyRoom + Steps{
                         {module + "@getMyRole", 42},
                         {"AreaAct@getAreaActUserPush", 45},
                         {"Equip@getMyEquips", 50},
                         {"Task@getTasks", 55},
                         {"Map@getRoomInfo", 65},
                         {"Room@join", 70},
                         {"General@getMyGenerals", 72},
                         {"General@getAllQueue", 73},
                         {"Role@getOutput", 74},
                         {"Role@getItems", 75},
                         {"Role@getItemLimitTs", 76},
                         {"Role@getItemUse", 77},
                         {"Map@getRoomCity", 80},
                         {"Map@getRoomRoles", 82},
                         {module + "@getCamp", 86},
                         {module + "@getMyCamp", 87},
                         {"Map@getRoleCity", 88},
                         {"Emperor@getMyGovernment", 90},
                         {"map", 93},
                         {"Map@getRoomTeams", 94},
                         {"Map@getMyBattleTeams", 95},
                         {"Friend@getBlackList", 96},
                         {"Charge@getChargeAward", 98},
                     };
}

Steps without(const std::string& call, Steps steps) {
    std::erase_if(steps, [&](const LoadStep& step) { return step.call == call; });
    return steps;
}

const Steps emperor = contest("Emperor");
const Steps weekend = without("Emperor@getMyGovernment", contest("WGEmperor"));
const Steps luoyang = without("Outward@getOutward", without("Emperor@getMyGovernment", contest("WGLuoyang")));
}  // namespace

const Steps& loadSteps(bool toRoom) {
    const auto& user = the<RoleState>();
    if (user.isEmperor()) return emperor;
    if (user.in_watch) return watching;
    if (user.isWEmperor()) return weekend;
    if (user.isLYC()) return luoyang;
    return toRoom ? room : lobby;
}
