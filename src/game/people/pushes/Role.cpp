#include "game/connection/push.h"
#include "game/platform/news.h"
#include "game/store/Bag.h"
#include "game/store/Memberships.h"
#include "game/store/RoleState.h"
#include "game/store/ToldBalances.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/resources.h"
#include "game/store/rewards.h"

static void take(const Json& changed) {
    auto& user = the<RoleState>();
    auto before = user.uinfo;
    user.updateUserInfo(changed);
    for (int item = Item::money; item <= Item::horse; ++item)
        if (*resourceIn(before, item) != *resourceIn(user.uinfo, item)) the<ToldBalances>().told(item);
}

// In a room, copper and food come with "Role@output". The room, its mode, the camp and the ally are known since the
// player entered: this record may tell of the match's end before the match does.
PUSH(Role, upInfo, Json changed) {
    const auto& user = the<RoleState>();
    if (user.isInRoom())
        for (const auto* name : {"coin", "food", "rid", "mode", "camp", "alliance"}) changed.items().erase(name);
    const auto gold = user.uinfo.money;
    take(changed);
    if (user.uinfo.money > gold) tell(PurchaseCredited{});  // stores may take long, or say nothing
}

PUSH(Role, output, const Json& produced) {
    if (the<RoleState>().plays()) take(produced);
}

PUSH(Role, office, const Json& risen) {
    the<RoleState>().updateUserInfo({{"office", risen.at("office")}, {"officePoint", risen.at("point")}});
}

PUSH(Role, upItem, const Json& stack) {
    const int item = from<ItemStack>(stack).itemid;
    const auto before = the<Bag>().getItemById(item).amount;
    the<Bag>().updateItem(stack);
    if (the<Bag>().getItemById(item).amount != before) the<ToldBalances>().told(item);
    tell(BelongingsChanged{});
}
PUSH(Role, itemUse, const Json&) {
    the<Bag>().initItemUseInfo({});
    tell(NewDay{});
}

PUSH(Role, refreshVip, const Json& card) {
    the<Memberships>().VipInfo.update(card);
    tell(MembershipChanged{});
}

PUSH(Role, refreshVipFetch, const Json&) {
    for (auto& [vipId, card] : the<Memberships>().VipInfo) card.fetchTs = 0;
    tell(MembershipChanged{});
}

namespace {
struct Service {
    int newLog = 0;
    RECORD(newLog)
};
}  // namespace

PUSH(Role, newService, const Service& service) { tell(ServiceAnswered{service.newLog > 0}); }
