#include "lostAnswers.h"

#include "Bag.h"
#include "Diplomacy.h"
#include "Friends.h"
#include "Generals.h"
#include "Memberships.h"
#include "Queues.h"
#include "Roads.h"
#include "RoleState.h"
#include "Tasks.h"
#include "ToldBalances.h"
#include "core/Initiative.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "news.h"

namespace {
struct Known {
    const char* call;
    void (*take)(const Json& all);
};

const Known ofPlayer[] = {
    // As if the server had told it by itself: copper and food of a room are its own.
    {"Role@getInfo", [](const Json& role) { handlePush("Role@upInfo", role); }},
    {"Role@getItems", ToldBalances::takeItems},
    {"Role@getItemLimitTs", [](const Json& all) { the<Bag>().initTsItems(all); }},
    {"Role@getItemUse", [](const Json& all) { the<Bag>().initItemUseInfo(all); }},
    {"Equip@getMyEquips", [](const Json& all) { the<Bag>().initEquips(all); }},
    {"General@getMyGenerals", [](const Json& all) { the<Generals>().initMyGenerals(all); }},
    {"General@getAllQueue", [](const Json& all) { the<Queues>().initAllQueue(all); }},
    {"Friend@getBlackList", [](const Json& all) { the<Friends>().initBlack(all); }},
    {"Vip@getVipInfo",
     [](const Json& cards) {
         the<Memberships>().initUserVipInfo(cards);
         tell(MembershipChanged{});
     }},
    {"Task@getTasks",
     [](const Json& tasks) {
         the<Tasks>().initTasks(tasks);
         tell(TasksChanged{});
     }},
};

// Of a match in which the player takes part. The map draws it as if the server had told it by itself.
const Known ofRoom[] = {
    {"Role@getOutput", [](const Json& purse) { handlePush("Role@output", purse); }},
    {"Map@getRoomCity", [](const Json& cities) { handlePush("Map@upCitys", cities); }},
    {"Map@getRoleCity", [](const Json& cities) { handlePush("Map@roleCitys", cities); }},
    {"Map@getRoomTeams",
     [](const Json& marches) {
         for (const auto& march : marches) handlePush("Map@updateTeam", march);
     }},
    {"Map@getDetect",
     [](const Json& scouts) {
         the<Roads>().initDetectInfo(scouts);
         for (const auto& [id, scout] : the<Roads>().detectInfo) tell(GarrisonChanged{scout.tarcid});
     }},
};

void ask(std::span<const Known> all) {
    for (const auto& [call, take] : all) the<GameSocket>().send({call}, take);
}
}  // namespace

void askAnew(const std::string& call) {
    const Initiative byItself(Initiative::game);
    for (const auto& known : ofPlayer)
        if (known.call == call) ask({&known, 1});
}

void makeUpForLostAnswers() {
    const Initiative byItself(Initiative::game);
    ask(ofPlayer);
    if (the<RoleState>().plays()) ask(ofRoom);
    the<Diplomacy>().askForAlliances();
}
