#include "useItem.h"

#include "DlgBag.h"
#include "DlgBagBatche.h"
#include "DlgUseMoneyItem.h"
#include "core/Musicplay.h"
#include "core/toast.h"
#include "game/cities/DlgUseFlag.h"
#include "game/countries/DlgNationSelect.h"
#include "game/looks/DlgResetPortrait.h"
#include "game/looks/DlgSkinExchange.h"
#include "game/recruiting/DlgRecruitGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Diplomacy.h"
#include "game/store/RoleState.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/shards.h"
#include "game/store/records/itemClass.h"
#include "openBox.h"

namespace {
// ---- Where an item can be used; for the others designers say whether it can

enum class Where { anywhere, inRoom, inMatch };
const std::map<int, Where> places = {
    {Item::recruitOrder, Where::anywhere}, {Item::foundingEdict, Where::anywhere},
    {Item::lookPill, Where::anywhere},     {Item::invitationShard, Where::anywhere},
    {Item::orangeShard, Where::anywhere},  {Item::buildingCard, Where::inRoom},
    {Item::hallCard, Where::inRoom},       {Item::warFlag, Where::inRoom},
    {Item::partingLetter, Where::inMatch}, {Item::whiteFlag, Where::inMatch},
    {Item::snail, Where::inMatch},
};

// ---- What using it does

void spendOn(const Screen& bag, const Json& call, int itemid, const Act& done) {
    bag.claim(call, [itemid, done](const Json&) {
        addItem(itemid, -1);
        done();
    });
}

struct Plan {
    std::string title, text;
    Json call;
    Act done;
};
void askToSpend(const Screen& bag, int itemid, const Plan& plan) {
    the<SceneMain>().showQuestion({.title = plan.title, .text = plan.text, .yes = [&bag, itemid, plan] {
                                       spendOn(bag, plan.call, itemid, plan.done);
                                   }});
}

void useOne(const Screen& bag, int itemid) {
    bag.claim({"Role@useItem", itemid}, [itemid](const Json& reply) {
        auto rewards = from<Rewards>(reply);
        if (rewards.empty()) showTextTip(TEXT("已使用{1}", itemName(itemid)));
        rewards.insert(rewards.begin(), {.itemid = itemid, .amount = -1});
        playUse(itemid);
        addItemArry(rewards);
    });
}

// The server tells what it has taken for it.
void putTogether(const Screen& bag, int itemid) {
    const auto& recipe = *shards::recipeOf(itemid);
    const auto owned = the<Bag>().getItemById(itemid).amount;
    if (owned < recipe.pieces) return showTextTip(TEXT("須擁有{1}個碎片，方能合成", recipe.pieces));
    bag.claim({"Role@itemSynthetic", itemid, recipe.whole, owned}, [itemid](const Json& reply) {
        playUse(itemid);
        addItemArry(from<Rewards>(reply));
    });
}

void useBubble(const Screen& bag, int itemid) {
    spendOn(bag, {"Role@useFrame", itemid}, itemid, [] { showTextTip(TEXT("使用聊天氣泡成功")); });
}

void breakAlliance(const Screen& bag, int itemid) {
    const auto ally = the<RoleState>().uinfo.alliance;
    if (!ally) return showTextTip(TEXT("您沒有盟友"));
    askToSpend(bag, itemid,
               {TEXT("解除盟約"), TEXT("確定解除與您盟友的盟約嗎"), {"Alliance@abolishAlli", ally}, [ally] {
                    if (the<RoleState>().isAlliance(ally))
                        the<Diplomacy>().partFromAlly();  // he may have another by now
                    showTextTip(TEXT("已解除當前盟友關系"));
                }});
}

void surrender(const Screen& bag, int itemid) {
    askToSpend(bag, itemid, {TEXT("投降"), TEXT("是否現在投降離開？"), {"Map@surrenderByFlag"}, [] {}});
}

void beginDayAnew() {
    showTextTip(TEXT("已重置今日功勛"));
    askForTasksAnew();
}

void resetMerit(const Screen& bag, int itemid) {
    askToSpend(bag, itemid, {TEXT("重置功勛"), TEXT("確定現在重置今日功勛嗎"), {"Task@clearDailyTask"}, beginDayAnew});
}

void finishTask(const Screen& bag, int itemid) {
    askToSpend(bag, itemid,
               {TEXT("君主任務"), TEXT("確定想要直接完成當前君主任務嗎"), {"Task@speedCompleteOfficeTask"}, [] {
                    showTextTip(TEXT("田螺姑娘已幫您完成任務"));
                }});
}

void openPack(int itemid) {
    the<SceneMain>().showDialog<DlgUseMoneyItem>(*the<ConfigData>().data.cfg_item.find(itemid));
}

using Use = void (*)(const Screen& bag, int itemid);
const std::map<int, Use> ways = {
    {Item::recruitOrder, [](const Screen& bag, int) { DlgRecruitGeneral::open(bag); }},
    {Item::foundingEdict, [](const Screen&, int) { DlgNationSelect::openWithEdict(the<DlgBag>()); }},
    {Item::lookPill, [](const Screen&, int) { the<SceneMain>().showDialog<DlgResetPortrait>(2); }},
    {Item::orangeBox, openBox},
    {Item::purpleBox, openBox},
    {Item::invitationShard, putTogether},
    {Item::orangeShard, putTogether},
    {Item::partingLetter, breakAlliance},
    {Item::whiteFlag, surrender},
    {Item::meritLedger, resetMerit},
    {Item::warFlag, [](const Screen& bag, int) { DlgUseFlag::open(bag); }},
    {Item::snail, finishTask},
    {Item::cityToken, [](const Screen&, int) { DlgSkinExchange::openCities(the<DlgBag>()); }},
    {Item::lordToken, [](const Screen&, int) { DlgSkinExchange::openFigures(the<DlgBag>()); }},
};
}  // namespace

bool canUse(const CfgItem& item) {
    const auto& user = the<RoleState>();
    const auto place = places.find(item.id);
    if (place == places.end()) return item.canuse == 1;
    return place->second == Where::anywhere || (user.plays() && (place->second == Where::inRoom || !user.inCampMode()));
}

void useItem(const Screen& bag, int itemid) {
    if (const auto way = ways.find(itemid); way != ways.end()) return way->second(bag, itemid);
    if (itemid >= Item::firstPack && itemid <= Item::lastPack) return openPack(itemid);
    if (itemid >= Item::firstBubble && itemid <= Item::lastBubble) return useBubble(bag, itemid);
    const auto* item = the<ConfigData>().data.cfg_item.find(itemid);
    if (item && item->keyuse) return the<SceneMain>().showDialog<DlgBagBatche>(itemid);
    useOne(bag, itemid);
}

void playUse(int itemid) {
    const bool isContract = itemid >= 150 && itemid < 250;
    the<Musicplay>().playEffect(isContract ? "agreement" : "useBox");
}
