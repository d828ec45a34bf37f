#include "starReset.h"

#include <algorithm>

#include "core/text.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/OfPlayer.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/growth.h"
#include "game/store/records/itemClass.h"

static const OfPlayer<StarResets> ofPlayer;

namespace {
using growth::Payment, growth::free, growth::gold, growth::card;

// The card that expires first; an amount of 0 if there is none.
RewardRecord cardToSpend() {
    const auto& bag = the<Bag>();
    if (const auto timed = bag.getTsItemById(Item::timedResetCard); !timed.empty())
        return {.itemid = Item::timedResetCard,
                .amount = -1,
                .id = std::ranges::min_element(timed, {}, &TimedStack::ts)->id};
    return {.itemid = Item::resetCard, .amount = bag.getItemById(Item::resetCard).amount > 0 ? -1 : 0};
}

int goldNow() { return growth::goldForReset(the<RoleState>().uinfo.office, the<StarResets>()); }

void reset(const Screen& screen, int gid, Payment payment, const RewardRecord& spent = {}) {
    Json call = {"General@resetSoul", gid, int(payment)};
    if (spent.id) call.push_back(spent.id);
    screen.claim(call, [=](const Json& answer) {
        const auto& user = the<RoleState>();
        if (payment != card) the<StarResets>() = growth::afterReset(user.uinfo.office, the<StarResets>());
        the<Generals>().updateGenerals(
            {{"uid", user.uinfo.uid}, {"gid", gid}, {"star", 0}, {"awaken", GeneralRecord().awaken}, {"showMe", 0}});
        const RewardRecord price = {.itemid = Item::money, .amount = -toint(answer.at(1))};
        addItemArry({{.itemid = Item::soul, .amount = toint(answer.at(0))}, payment == card ? spent : price});
    });
}

int soulsOf(int gid) { return growth::soulsOfReset(*the<Generals>().generalsInfo.find(gid), the<ConfigData>().data); }

void askForGold(const Screen& screen, int gid) {
    const int price = goldNow(), number = the<StarResets>().resetNum;
    const auto cost = price ? TEXT("(您本月第{1}次重置，需要消耗{2}元寶)", number, price)
                            : TEXT("(您本月第{1}次重置，本次重置免費)", number);
    the<SceneMain>().showQuestion(
        {.title = TEXT("星級重置"),
         .text = TEXT("確定將{1}的星級重置為0嗎？您將獲得{2}武魂。{3}", itemName(gid), soulsOf(gid), cost),
         .yes = [&screen, gid, price] {
             if (goldNow() > price) return askForGold(screen, gid);
             reset(screen, gid, goldNow() ? gold : free);
         }});
}
}  // namespace

bool canResetStars(const GeneralRecord& general) {
    return general.star > 0 && the<RoleState>().uinfo.office >= growth::officeForReset;
}

void resetStars(const Screen& screen, const GeneralRecord& general) {
    const int gid = general.gid;
    if (!cardToSpend().amount) return askForGold(screen, gid);
    the<SceneMain>().showQuestion(
        {.title = TEXT("星級重置"),
         .text = TEXT("確定花費1張武將重置卡將{1}的星級重置為0嗎？您將獲得{2}武魂。", itemName(gid), soulsOf(gid)),
         .yes =
             [&screen, gid] {
                 const auto spent = cardToSpend();  // the last one may have expired
                 spent.amount ? reset(screen, gid, card, spent) : askForGold(screen, gid);
             },
         .no = [&screen, gid] { askForGold(screen, gid); }});
}
