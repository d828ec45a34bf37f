#include "starReset.h"

#include <algorithm>

#include "core/text.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"
#include "game/store/formulas/growth.h"

namespace {
enum Payment { free = 1, gold = 2, card = 3 };

// The one that would be gone first; an amount of 0 if there is none.
RewardRecord cardToSpend() {
    const auto& user = the<Bag>();
    if (const auto timed = user.getTsItemById(Item::timedResetCard); !timed.empty())
        return {.itemid = Item::timedResetCard,
                .amount = -1,
                .id = std::ranges::min_element(timed, {}, &TimedStack::ts)->id};
    return {.itemid = Item::resetCard, .amount = user.getItemById(Item::resetCard).amount > 0 ? -1 : 0};
}

void reset(const Screen& screen, int gid, Payment payment, const RewardRecord& spent = {}) {
    Json call = {"General@resetSoul", gid, int(payment)};
    if (spent.id) call.push_back(spent.id);
    screen.claim(call, [=](const Json& answer) {
        auto& user = the<UserData>();
        if (payment != card) growth::countReset(user.uinfo);
        user.updateGenerals(
            {{"uid", user.uinfo.uid}, {"gid", gid}, {"star", 0}, {"awaken", GeneralRecord().awaken}, {"showMe", 0}});
        const RewardRecord price = {.itemid = Item::money, .amount = -toint(answer.at(1))};
        addItemArry({{.itemid = Item::soul, .amount = toint(answer.at(0))}, payment == card ? spent : price});
    });
}

void askForGold(const Screen& screen, int gid, int souls) {
    const auto& lord = the<RoleState>().uinfo;
    const int price = growth::goldForReset(lord);
    const auto cost = price ? TEXT("(您本月第{1}次重置，需要消耗{2}元寶)", lord.resetStar, price)
                            : TEXT("(您本月第{1}次重置，本次重置免費)", lord.resetStar);
    the<SceneMain>().showQuestion(
        {.title = TEXT("星級重置"),
         .text = TEXT("確定將{1}的星級重置為0嗎？您將獲得{2}武魂。{3}", itemName(gid), souls, cost),
         .yes = [&screen, gid, price] { reset(screen, gid, price ? gold : free); }});
}
}  // namespace

bool canResetStars(const GeneralRecord& general) {
    return general.star > 0 && the<RoleState>().uinfo.office >= growth::officeForReset;
}

void resetStars(const Screen& screen, const GeneralRecord& general) {
    const int gid = general.gid, souls = growth::soulsOfReset(general, the<ConfigData>().data);
    const auto spent = cardToSpend();
    if (!spent.amount) return askForGold(screen, gid, souls);
    the<SceneMain>().showQuestion(
        {.title = TEXT("星級重置"),
         .text = TEXT("確定花費1張武將重置卡將{1}的星級重置為0嗎？您將獲得{2}武魂。", itemName(gid), souls),
         .yes = [&screen, gid, spent] { reset(screen, gid, card, spent); },
         .no = [&screen, gid, souls] { askForGold(screen, gid, souls); }});
}
