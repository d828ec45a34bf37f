#include "game/Friends.h"
#include "game/MainView.h"
#include "game/SceneMain.h"
#include "game/UserData.h"
#include "push.h"

// Copper and food of a room are its own: there they come with "Role@output".
PUSH(Role, upInfo, Json changed) {
    auto& user = the<UserData>();
    if (user.isInRoom())
        for (const auto* name : {"coin", "food"}) changed.erase(name);
    user.updateUserInfo(changed);
}

PUSH(Role, output, const Json& produced) {
    auto& user = the<UserData>();
    if (user.uinfo.rid) user.updateUserInfo(produced);
}

PUSH(Role, office, const Json& risen) {
    the<UserData>().updateUserInfo({{"office", risen.at("office")}, {"officePoint", risen.at("point")}});
}

PUSH(Role, upItem, const Json& stack) { the<UserData>().updateItem(stack); }
PUSH(Role, itemUse, const Json&) { the<UserData>().initItemUseInfo({}); }  // a new day

PUSH(Role, refreshVip, const Json& card) {
    the<UserData>().VipInfo.update(card);
    the<SceneMain>().getRequireFile().setVipBtn();
}

PUSH(Role, refreshVipFetch, const Json&) {
    for (auto& [vipId, card] : the<UserData>().VipInfo) card.fetchTs = 0;
    the<SceneMain>().getRequireFile().setVipBtn();
}

PUSH(Role, newService, const Json& service) { the<SceneMain>().getRequireFile().showCsNotice(service); }

PUSH(Role, friend_, const FriendRecord& pair) { the<Friends>().delayFriends(pair); }
PUSH(Role, delFriend, const FriendRecord& pair) { the<Friends>().delFriend(pair); }
PUSH(Role, friendOnline, const FriendRecord& known) { the<Friends>().friendOnline(known); }
PUSH(Role, mail, const Json&) { the<Friends>().newMail = true; }
PUSH(Role, newMail, const Json&) { the<Friends>().newMail = true; }

static const PushHandler news({"Role@friend", "Role@mail", "Role@newMail"}, &MainView::refreshFriendTip);
