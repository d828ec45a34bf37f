#include "DlgFriends.h"

#include <algorithm>
#include <array>

#include "DlgFriendFind.h"
#include "befriend.h"
#include "core/BtnClickActions.h"
#include "core/toast.h"
#include "drawPerson.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/tabs.h"
#include "game/scene/wishes.h"
#include "game/store/Friends.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

namespace {
// By channel.
const std::vector<Tab> tabs = {{"btn_recently", "pnl_friend", 1179, 1180},
                               {"btn_friend", "pnl_friend", 1181, 1182},
                               {"btn_mail", "pnl_mail", 1186, 1187},
                               {"btn_black", "pnl_black", 1184, 1185}};

struct RunningChallenge {
    int64_t defUid = 0, bid = 0;
    RECORD(defUid, bid)
};
}  // namespace

void DlgFriends::open(const Screen& view) {
    view.ask({"Challenge@getChallenge"}, [](const Json& reply) {
        the<Friends>().arry.clear();
        for (const auto& battle : from<std::vector<RunningChallenge>>(reply))
            the<Friends>().arry[battle.defUid] = battle.bid;
        the<Friends>().hasNews = false;  // whatever has come since the tap
        tell(FriendsNews{});
        the<SceneMain>().showDialog<DlgFriends>();
    });
}

void DlgFriends::onCreate() {
    if (!build("DlgFriends.csb")) return;
    channel = recent;
    uid = 0;
    the<Friends>().forgetLists();
    for (const auto next : {recent, friends, mail, black})
        on(tabs[size_t(next) - 1].button, [this, next] { showMainListUI(next); });
    on("btn_findFriend", [] { the<SceneMain>().showDialog<DlgFriendFind>(); });
    on("btn_agree", [this] {
        if (const auto* who = selected())
            befriend(*this, {.taruid = otherOf(*who), .uname = who->uname, .force = who->force});
    });
    on("btn_refused", [this] { refuseRequest(); });
    menu.create();
    conversation.create();
    mailbox.create();
    hear([this](const FriendsNews&) {
        refresh();
        return true;
    });
}

void DlgFriends::onShow() {
    the<Friends>().fetchLists();
    menu.close();
    conversation.askFrame();
    mailbox.ServerMailList();
    channelToList(channel, uid);
}

void DlgFriends::onClose() {
    if (!view) return;
    conversation.closeMenu();
    Dlg::onClose();
}

void DlgFriends::clear() {
    the<Friends>().forgetConversations();
    conversation.clear();
}

// The battle has the screen to itself; afterwards the main view leads back here.
void DlgFriends::watch(WatchBattle battle) {
    battle.fromFriends = true;
    tell(battle);
}

// ---- The channels

void DlgFriends::showMainListUI(Channel next) {
    conversation.closeMenu();
    menu.close();
    if (next != channel) channelToList(next);
}

void DlgFriends::channelToList(Channel next, int64_t wanted) {
    channel = next;
    uid = wanted;
    chooseTab(ui, tabs, tabs[size_t(channel) - 1].button);
    ui["pnl_friend"].setVisible(channel == recent || channel == friends);
    rebuild();
    drawTabs();
}

// What the player looks at is no news.
void DlgFriends::drawTabs() const {
    auto& known = the<Friends>();
    known.hasNews = false;
    if (channel == recent || known.RecentChatList.empty()) known.newChat = false;
    const bool mailWaits = channel != mail && (mailbox.hasUnread() || known.hasChallenge);
    BtnClickActions::showDot(Ui(ui["btn_recently"])["img_tip"], known.newChat);
    BtnClickActions::showDot(Ui(ui["btn_mail"])["img_tip"], mailWaits);
}

// Whoever has come or gone makes the list anew; else everybody stays where he is.
void DlgFriends::refresh() {
    mailbox.fetchNew();
    if (channel == mail) {
        mailbox.refresh();
        return drawTabs();
    }
    auto before = listed, now = people();
    std::ranges::sort(before);
    std::ranges::sort(now);
    before == now ? select(uid) : rebuild();
    drawTabs();
}

// ---- The people in the list

std::vector<int64_t> DlgFriends::people() const {
    const auto& known = the<Friends>();
    std::vector<std::pair<std::array<int64_t, 4>, int64_t>> ranked;
    if (channel == recent)
        for (const auto& [who, pair] : known.RecentList)
            ranked.push_back({{!known.RecentChatList.contains(who), -pair.lastChat, -pair.state, -who}, who});
    if (channel == friends)
        for (const auto& [who, pair] : known.FriendList)
            ranked.push_back({{pair.online != 1, -pair.lastChat, who}, who});
    if (channel == black)
        for (const auto& [who, barred] : the<UserData>().blackList) ranked.push_back({{-barred.lastChat, who}, who});
    std::ranges::sort(ranked);
    std::vector<int64_t> people;
    for (const auto& [rank, who] : ranked) people.push_back(who);
    return people;
}

const FriendRecord* DlgFriends::find(int64_t wanted) const {
    if (channel == black) return the<UserData>().blackList.find(wanted);
    const auto& list = channel == friends ? the<Friends>().FriendList : the<Friends>().RecentList;
    const auto found = list.find(wanted);
    return found == list.end() ? nullptr : &found->second;
}

void DlgFriends::rebuild() {
    if (channel == mail) {
        ui["lb_none"].hide();
        return mailbox.refresh();
    }
    listed = people();
    ui["lb_none"].setVisible(listed.empty());
    select(std::ranges::count(listed, uid) || listed.empty() ? uid : listed.front());
    ui.scroll("scv_list").jumpToTop();
}

// What the menu offers was meant for the one before.
void DlgFriends::select(int64_t wanted) {
    if (std::exchange(uid, wanted) != wanted) menu.close();
    the<Friends>().RecentChatList.erase(uid);
    drawRows();
    if (channel == black) return;
    conversation.ViewGameRefreshChat(uid);
    drawRequest();
}

// Other platforms than those of the mainland have friends to invite, in the first row.
void DlgFriends::drawRows() {
    const int invitation = channel == friends && !the<Platform>().isChineseMainland();
    const auto draw = [this, invitation](const Ui& row, int i) {
        if (i >= invitation) return drawRow(row, listed[size_t(i - invitation)]);
        row["btn_invite"].show();
        row.on("btn_invite", [] {
            the<Platform>().inviteFriend([](const std::string& result) {
                showTextTip(result == "success" ? TEXT("邀請成功") : TEXT("邀請失敗"));
            });
        });
    };
    fillList(ui.scroll("scv_list"), "DlgFriendsItem.csb", int(listed.size()) + invitation, draw);
}

void DlgFriends::drawRow(const Ui& row, int64_t who) {
    const auto* known = find(who);
    if (!known) return;
    constexpr int unblock = 1145;
    const auto& friends = the<Friends>();
    if (channel == black)
        drawPerson(row, *known, "", {}, unblock);
    else
        drawAcquaintance(row, *known, known->state == FriendRecord::friends, 0);
    row.image("pnl_node").setPicture(who == uid ? "resources/panel/border_076.png" : "resources/panel/border_077.png");
    row["img_tip"].setVisible(channel != black && friends.RecentChatList.contains(who));
    row.on("pnl_node", [this, who] { select(who); });
    row.on("btn_add", [this, known = *known, &button = row["btn_add"]] {
        select(otherOf(known));
        if (channel == black)
            unblack(known);
        else
            menu.open(button);
    });

    const auto battle = friends.arry.find(who);
    const auto id = battle == friends.arry.end() ? 0 : battle->second;
    row["btn_challenging"].setVisible(channel != black && id);
    row.on("btn_challenging", [this, id] { watch({.id = id, .live = true, .mode = GameMode::CHALLENGE}); });
}

void DlgFriends::unblack(const FriendRecord& who) {
    claim({"Friend@unblack", otherOf(who)}, [who](const Json&) {
        the<Friends>().delayBlack(who, false);
        tell(FriendsNews{});
    });
}

// ---- Whoever asks for friendship waits for an answer

void DlgFriends::drawRequest() const {
    const auto* who = selected();
    ui["pnl_request"].setVisible(channel == recent && who && who->state == FriendRecord::asked &&
                                 who->taruid == the<RoleState>().uinfo.uid);
}

void DlgFriends::refuseRequest() {
    claim({"Friend@refuse", uid}, [who = uid](const Json&) {
        the<Friends>().forget(who, false);
        tell(FriendsNews{});
    });
}
