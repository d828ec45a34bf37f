#include "PersonMenu.h"

#include <algorithm>

#include "DlgFriendArray.h"
#include "DlgFriends.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/words/consorts.h"

void PersonMenu::create() {
    close();
    dialog.on("pnl_touch", [this] { close(); });
    dialog.on("btn_addFriend", [this] { showCard(); });
    dialog.on("btn_del", [this] { delFriend(); });
    dialog.on("btn_delChat", [this] { delChat(); });
    dialog.on("btn_challenge", [this] { challenge(); });
    dialog.on("btn_cefeng", [this] { canonize(); });
}

void PersonMenu::close() const {
    for (const auto* part : {"pnl_choose", "pnl_touch"}) dialog.ui[part].hide();
}

// As high as it has entries.
void PersonMenu::open(const Node& beside) {
    constexpr float entry = 60, edges = 20;
    const auto& ui = dialog.ui;
    const auto* who = dialog.selected();
    if (!who) return;
    const bool isFriend = who->state == FriendRecord::friends;
    const bool canCanonize = isFriend && the<RoleState>().uinfo.office == offices::emperor;
    const bool isRecent = dialog.shownChannel() == DlgFriends::recent;
    ui["btn_delChat"].setVisible(isRecent);
    ui["btn_del"].setVisible(!isRecent);
    ui["btn_challenge"].setVisible(isFriend);
    ui["btn_cefeng"].setVisible(canCanonize);

    auto& menu = ui["pnl_choose"];
    menu.setSize({menu.width(), edges + entry * float(2 + isFriend + canCanonize)});
    menu.layOut();
    const auto& dialogPanel = *menu.parent();
    const float y = dialogPanel.fromScene(beside.toScene(beside.size().middle())).y;
    menu.setY(std::clamp(y, menu.height() / 2 + edges, dialogPanel.height() - menu.height() / 2 - edges));
    menu.stopActions();
    menu.setScale(.8f);
    menu.run(act::scaleTo(.1f, 1));
    ui["pnl_touch"].show();
    menu.show();
}

// For the friend of that menu: the player may look at somebody else by now, and the friendship may have ended.
void PersonMenu::challenge() const {
    close();
    const auto* who = dialog.selected();
    if (!who) return;
    dialog.ask({"Challenge@getArray"}, [this, uid = otherOf(*who)](const Json& saved) {
        if (!the<Friends>().isFriend(uid)) return showTextTip(TEXT("請選擇正確的好友進行挑戰"));
        the<SceneMain>().showDialog<DlgFriendArray>(from<std::string>(saved), uid, dialog.giveWay());
    });
}

void PersonMenu::showCard() const {
    close();
    if (const auto* who = dialog.selected())
        tell(ShowLord{dialog, otherOf(*who), TEXT("這是你自己喲，點其他玩家可查看資訊")});
}

// ---- Parting

namespace {
constexpr const char* wantsToAskAgain = "刪除後對方不能接受你的好友申請，需重新申請才能發起聊天";

void part(const DlgFriends& dialog, const char* call, int64_t uid) {
    dialog.claim({call, uid}, [uid](const Json&) { the<Friends>().part(uid); });
}
}  // namespace

void PersonMenu::delFriend() const {
    close();
    const auto* who = dialog.selected();
    if (!who) return;
    const bool isFriend = who->state == FriendRecord::friends;
    the<SceneMain>().showQuestion(
        {.title = isFriend ? TEXT("刪除好友") : TEXT("刪除最近聊天"),
         .text = isFriend ? TEXT("刪除後您將從對方好友列表中消失,確定刪除好友嗎?") : TEXT(wantsToAskAgain),
         .yes = dialog.whileShown([this, uid = otherOf(*who)] { part(dialog, "Friend@delFriend", uid); })});
}

// Removes somebody from the recent list. A friend stays a friend; a request between the two is refused or withdrawn.
void PersonMenu::delChat() const {
    close();
    const auto* who = dialog.selected();
    if (!who) return;
    const auto uid = otherOf(*who);
    const auto forget = [this, uid] {
        dialog.claim({"Friend@removeRecent", uid}, [uid](const Json&) { the<Friends>().forgetRecent(uid); });
    };
    if (the<Friends>().isFriend(uid)) return forget();
    const auto end = [this, uid, forget] {
        if (the<Friends>().isFriend(uid)) return forget();  // he has agreed meanwhile
        const auto& recent = the<Friends>().RecentList;
        const auto now = recent.find(uid);
        if (now == recent.end()) return;
        const bool asks = now->second.taruid == the<RoleState>().uinfo.uid;
        part(dialog, asks ? "Friend@refuse" : "Friend@delFriend", uid);
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("刪除最近聊天"), .text = TEXT(wantsToAskAgain), .yes = dialog.whileShown(end)});
}

void PersonMenu::canonize() const {
    close();
    const auto* who = dialog.selected();
    if (!who) return;
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("皇上您共可以冊封四位夫人入宮，您確定冊封此美人為夫人嗎？"),
                                   .yes = dialog.whileShown([this, uid = otherOf(*who), name = who->uname] {
                                       dialog.claim({"Country@canonized", uid}, [name](const Json&) {
                                           showTextTip(TEXT("{1}已奉詔入宮", consortTitle(name)));
                                       });
                                   })});
}
