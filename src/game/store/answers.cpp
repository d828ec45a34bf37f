#include "answers.h"

#include <functional>

#include "Bag.h"
#include "BattleReports.h"
#include "Cities.h"
#include "Diplomacy.h"
#include "Friends.h"
#include "Generals.h"
#include "Lords.h"
#include "Memberships.h"
#include "Offers.h"
#include "Queues.h"
#include "Roads.h"
#include "RoleState.h"
#include "RoomState.h"
#include "Tasks.h"
#include "ToldBalances.h"
#include "config/ConfigData.h"
#include "core/Initiative.h"
#include "core/tell.h"
#include "core/text.h"
#include "game/connection/GameSocket.h"
#include "game/connection/MessageHandler.h"
#include "game/connection/push.h"
#include "loadSteps.h"
#include "news.h"
#include "records/SurrenderVote.h"

namespace {
using Take = std::function<void(const Json& answer)>;

struct Answer {
    const char* text;  // while it is awaited
    Take loaded, anew;
};

// What only the loading asks for: it stays as it is, or the server tells by itself how it changes.
Answer once(const char* text, Take loaded) { return {text, std::move(loaded), {}}; }
void nothing(const Json&) {}

Answer always(const char* text, const Take& take) { return {text, take, take}; }

// What is in view by then is drawn as if the server had told it by itself.
Answer always(const char* text, Take loaded, Take anew) { return {text, std::move(loaded), std::move(anew)}; }
Take asPush(const char* name) {
    return [name](const Json& answer) { handlePush(name, answer); };
}
Take eachAsPush(const char* name) {
    return [name](const Json& answer) {
        for (const auto& one : answer) handlePush(name, one);
    };
}

// An operation of the store that takes the whole answer.
template <class State>
Take into(void (State::*operation)(const Json&)) {
    return [operation](const Json& answer) { (the<State>().*operation)(answer); };
}

// Forgets the last room.
void takeRole(const Json& role) {
    the<Roads>().initDetectInfo(Json::array());
    the<Cities>().initCitysInfo(Json::array());
    the<Lords>().initRolesInfo(Json::array());
    the<Cities>().initMyGovernment(Json::array());
    the<BattleReports>() = {};
    the<SurrenderVote>() = {};
    the<RoleState>().initUserInfo(role);
}

void takeScouts(const Json& scouts) {
    the<Roads>().initDetectInfo(scouts);
    for (const auto& [id, scout] : the<Roads>().detectInfo) tell(GarrisonChanged{scout.tarcid});
}

void takeBattles(const Json& marches) {
    the<Roads>().initMyBattleTeams(marches);
    for (const auto& [id, march] : Table(the<Roads>().MyBattleTeams)) tell(MarchChanged{march});
}

const Answer* answerTo(const std::string& call) {
    static const std::map<std::string, Answer> all = {
        {"Home@getConfig", once("正在加載配置檔...", [](const Json& all) { the<ConfigData>().initWithData(all); })},
        {"Home@getGMConfig", once("正在加載配置檔...", [](const Json& all) { the<ConfigData>().initWithGMData(all); })},

        // Copper and food of a room are its own.
        {"Role@getInfo", always("正在獲取用戶資訊...", takeRole, asPush("Role@upInfo"))},
        {"Outward@getOutward", once("正在獲取用戶資訊...", nothing)},
        {"Vip@getVipInfo", always("正在獲取用戶資訊...", into(&Memberships::initUserVipInfo))},
        {"AreaAct@getAreaActUserPush", once("正在獲取用戶資訊...", into(&Offers::initAreaActInfo))},
        {"Equip@getMyEquips", always("正在獲取裝備資訊...", into(&Bag::initEquips))},
        {"Task@getTasks", always("正在加載任務資訊...", into(&Tasks::initTasks))},
        {"General@getMyGenerals", always("正在加載用戶武將資訊...", into(&Generals::initMyGenerals))},
        {"General@getAllQueue", always("正在加載武將預設位置...", into(&Queues::initAllQueue))},
        {"Role@getItems", always("正在加載背包資訊...", ToldBalances::takeItems)},
        {"Role@getItemLimitTs", always("正在加載背包資訊...", into(&Bag::initTsItems))},
        {"Role@getItemUse", always("正在加載道具使用資訊", into(&Bag::initItemUseInfo))},
        {"Friend@getBlackList", always("正在讀取黑名單...", into(&Friends::initBlack))},
        {"Charge@getChargeAward", always("正在讀取禮包資訊...", into(&Offers::iniChargeGift))},
        {"Home@joinLobby", once("正在載入聊天資訊...", nothing)},

        {"Map@getRoomInfo", once("正在進入房間...", into(&RoomState::initRoomInfo))},
        {"Room@join", once("正在加入房間...", nothing)},
        {"Map@getDetect", always("正在獲取已偵查玩家資訊...", takeScouts)},
        {"Role@getOutput", always("正在獲取錢糧資訊....", into(&RoleState::initOutputInfo), asPush("Role@output"))},
        {"Map@getRoomCity", always("正在加載地圖城市資訊...", into(&Cities::initCitysInfo), asPush("Map@upCitys"))},
        {"Map@getRoleCity",
         always("正在加載己方城市資訊...", into(&Cities::initRoleCityInfo), asPush("Map@roleCitys"))},
        {"Map@getRoomRoles", once("正在加載地圖用戶資訊...", into(&Lords::initRolesInfo))},
        {"Map@getRoomTeams",
         always("正在加載部隊列表資訊...", into(&Roads::initRoomTeams), eachAsPush("Map@updateTeam"))},
        {"Map@getMyBattleTeams", always("正在加載部隊列表資訊...", takeBattles)},

        // Each contest has a module of its own for these.
        {"getMyRole", once("正在獲取您的勢力資訊...", into(&RoleState::initEmperorInfo))},
        {"getCamp", once("正在獲取地圖中所有勢力資訊...", into(&Lords::initCampsInfo))},
        {"getMyCamp", once("...", into(&Lords::initMyCampForEnd))},
        {"getMyGovernment", always("正在獲取己方所有政務事件...", into(&Cities::initMyGovernment))},
    };
    const auto found = all.find(call), ofContest = all.find(call.substr(call.find('@') + 1));
    return found != all.end() ? &found->second : ofContest != all.end() ? &ofContest->second : nullptr;
}
}  // namespace

std::string describe(const std::string& call) {
    if (call == "Map@getRoleCity" && the<RoleState>().inCampMode()) return TEXT("正在獲取己方勢力的城池屬性...");
    return TEXT(answerTo(call)->text);
}

void takeLoaded(const std::string& call, const Json& answer) {
    answerTo(call)->loaded(answer);
    the<MessageHandler>().repeatPushes();
}

void askAnew(const std::string& call) {
    const auto* answer = answerTo(call);
    if (!answer || !answer->anew) return;
    const Initiative byItself(Initiative::game);
    the<GameSocket>().send({call}, [answer, call](const Json& reply) {
        the<ToldBalances>().mayBeNewerThan(call) ? askAnew(call) : answer->anew(reply);
    });
}

// The merit comes first, or it would open the new day's boxes.
void askForTasksAnew() {
    askAnew("Role@getItems");
    askAnew("Task@getTasks");
}

void makeUpForLostAnswers() {
    const Initiative byItself(Initiative::game);
    for (const auto& step : loadSteps(the<RoleState>().isInRoom())) askAnew(step.call);
    the<Diplomacy>().askForAlliances();
}
