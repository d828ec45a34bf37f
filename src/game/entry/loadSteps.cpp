#include "loadSteps.h"

#include <functional>

#include "core/Musicplay.h"
#include "core/text.h"
#include "game/map/LayerAreaMap.h"
#include "game/store/Bag.h"
#include "game/store/BattleReports.h"
#include "game/store/Cities.h"
#include "game/store/Friends.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/Memberships.h"
#include "game/store/Offers.h"
#include "game/store/Queues.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/SurrenderVote.h"

namespace {
using Steps = std::vector<LoadStep>;
using Take = std::function<void(const Json& reply)>;

struct Work {
    const char* text;
    Take take = [](const Json&) {};
};

// An operation of the store that takes the whole answer.
template <class State>
Take into(void (State::*operation)(const Json&)) {
    return [operation](const Json& reply) { (the<State>().*operation)(reply); };
}

// Forgets the last room.
void takeRole(const Json& reply) {
    the<Roads>().initDetectInfo(Json::array());
    the<Cities>().initCitysInfo(Json::array());
    the<Lords>().initRolesInfo(Json::array());
    the<Cities>().initMyGovernment(Json::array());
    the<BattleReports>() = {};
    the<SurrenderVote>() = {};
    the<RoleState>().initUserInfo(reply);
}

const Work& workOf(const std::string& call) {
    static const std::map<std::string, Work> all = {
        {"Home@getConfig", {"正在加載配置檔...", [](const Json& reply) { the<ConfigData>().initWithData(reply); }}},
        {"Home@getGMConfig", {"正在加載配置檔...", [](const Json& reply) { the<ConfigData>().initWithGMData(reply); }}},
        {"music", {"正在加載音樂...", [](const Json&) { the<Musicplay>().preloadMusic(); }}},
        {"map", {"正在載入地圖資源...", [](const Json&) { LayerAreaMap::expect(); }}},

        {"Role@getInfo", {"正在獲取用戶資訊...", takeRole}},
        {"Outward@getOutward", {"正在獲取用戶資訊..."}},
        {"Vip@getVipInfo", {"正在獲取用戶資訊...", into(&Memberships::initUserVipInfo)}},
        {"AreaAct@getAreaActUserPush", {"正在獲取用戶資訊...", into(&Offers::initAreaActInfo)}},
        {"Equip@getMyEquips", {"正在獲取裝備資訊...", into(&Bag::initEquips)}},
        {"Task@getTasks", {"正在加載任務資訊...", into(&Tasks::initTasks)}},
        {"General@getMyGenerals", {"正在加載用戶武將資訊...", into(&Generals::initMyGenerals)}},
        {"General@getAllQueue", {"正在加載武將預設位置...", into(&Queues::initAllQueue)}},
        {"Role@getItems", {"正在加載背包資訊...", into(&Bag::initItems)}},
        {"Role@getItemLimitTs", {"正在加載背包資訊...", into(&Bag::initTsItems)}},
        {"Role@getItemUse", {"正在加載道具使用資訊", into(&Bag::initItemUseInfo)}},
        {"Friend@getBlackList", {"正在讀取黑名單...", [](const Json& reply) { the<Friends>().initBlack(reply); }}},
        {"Charge@getChargeAward", {"正在讀取禮包資訊...", into(&Offers::iniChargeGift)}},
        {"Home@joinLobby", {"正在載入聊天資訊..."}},

        {"Map@getRoomInfo", {"正在進入房間...", into(&RoomState::initRoomInfo)}},
        {"Room@join", {"正在加入房間..."}},
        {"Map@getDetect", {"正在獲取已偵查玩家資訊...", into(&Roads::initDetectInfo)}},
        {"Role@getOutput", {"正在獲取錢糧資訊....", into(&RoleState::initOutputInfo)}},
        {"Map@getRoomCity", {"正在加載地圖城市資訊...", into(&Cities::initCitysInfo)}},
        {"Map@getRoleCity", {"正在加載己方城市資訊...", into(&Cities::initRoleCityInfo)}},
        {"Map@getRoomRoles", {"正在加載地圖用戶資訊...", into(&Lords::initRolesInfo)}},
        {"Map@getRoomTeams", {"正在加載部隊列表資訊...", into(&Roads::initRoomTeams)}},
        {"Map@getMyBattleTeams", {"正在加載部隊列表資訊...", into(&Roads::initMyBattleTeams)}},

        // Each contest has a module of its own for these.
        {"getMyRole", {"正在獲取您的勢力資訊...", into(&RoleState::initEmperorInfo)}},
        {"getCamp", {"正在獲取地圖中所有勢力資訊...", into(&Lords::initCampsInfo)}},
        {"getMyCamp", {"...", into(&Lords::initMyCampForEnd)}},
        {"getMyGovernment", {"正在獲取己方所有政務事件...", into(&Cities::initMyGovernment)}},
    };
    const auto found = all.find(call);
    return found == all.end() ? all.at(call.substr(call.find('@') + 1)) : found->second;
}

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

std::string describe(const LoadStep& step) {
    if (step.call == "Map@getRoleCity" && the<RoleState>().inCampMode()) return TEXT("正在獲取己方勢力的城池屬性...");
    return TEXT(workOf(step.call).text);
}

void finish(const LoadStep& step, const Json& reply) { workOf(step.call).take(reply); }
