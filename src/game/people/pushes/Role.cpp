#include "game/connection/push.h"
#include "game/platform/news.h"
#include "game/store/Friends.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/rewards.h"

// Copper and food of a room are its own: there they come with "Role@output".
PUSH(Role, upInfo, Json changed) {
    auto& user = the<UserData>();
    if (user.isInRoom())
        for (const auto* name : {"coin", "food"}) changed.items().erase(name);
    const auto gold = user.uinfo.money;
    user.updateUserInfo(changed);
    if (user.uinfo.money > gold) tell(PurchaseCredited{});  // stores may take long, or say nothing
}

PUSH(Role, output, const Json& produced) {
    auto& user = the<UserData>();
    if (user.uinfo.rid) user.updateUserInfo(produced);
}

PUSH(Role, office, const Json& risen) {
    the<UserData>().updateUserInfo({{"office", risen.at("office")}, {"officePoint", risen.at("point")}});
}

PUSH(Role, upItem, const Json& stack) {
    the<UserData>().updateItem(stack);
    tell(BelongingsChanged{});
}
PUSH(Role, itemUse, const Json&) {
    the<UserData>().initItemUseInfo({});
    tell(NewDay{});
}

PUSH(Role, refreshVip, const Json& card) {
    the<UserData>().VipInfo.update(card);
    tell(MembershipChanged{});
}

PUSH(Role, refreshVipFetch, const Json&) {
    for (auto& [vipId, card] : the<UserData>().VipInfo) card.fetchTs = 0;
    tell(MembershipChanged{});
}

namespace {
struct Service {
    int newLog = 0;
    RECORD(newLog)
};
}  // namespace

PUSH(Role, newService, const Service& service) { tell(ServiceAnswered{service.newLog > 0}); }

PUSH(Role, friend_, const FriendRecord& pair) {
    the<Friends>().delayFriends(pair);
    tell(FriendsNews{});
}

PUSH(Role, delFriend, const FriendRecord& pair) {
    the<Friends>().delFriend(pair);
    tell(FriendsNews{});
}

PUSH(Role, friendOnline, const FriendRecord& known) {
    the<Friends>().friendOnline(known);
    tell(FriendsNews{});
}

PUSH(Role, mail, const Json&) {
    the<Friends>().hasNews = true;
    ++the<Friends>().lettersTold;
    tell(FriendsNews{});
}

PUSH(Role, newMail, const Json& letter) { mail(letter); }
