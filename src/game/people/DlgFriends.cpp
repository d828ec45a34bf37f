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
#include "game/scene/stayInPlace.h"
#include "game/scene/tabs.h"
#include "game/scene/wishes.h"
#include "game/store/Challenges.h"
#include "game/store/Friends.h"
#include "game/store/Letters.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/records/GameMode.h"

namespace {
// By channel.
const std::vector<Tab> tabs = {{"btn_recently", "pnl_friend", 1179, 1180},
                               {"btn_friend", "pnl_friend", 1181, 1182},
                               {"btn_mail", "pnl_mail", 1186, 1187},
                               {"btn_black", "pnl_black", 1184, 1185}};

std::vector<int64_t> ranked(DlgFriends::Channel channel) {
    const auto& known = the<Friends>();
    std::vector<std::pair<std::array<int64_t, 4>, int64_t>> all;
    if (channel == DlgFriends::recent)
        for (const auto& [who, pair] : known.RecentList)
            all.push_back({{!known.RecentChatList.contains(who), -pair.lastChat, -pair.state, -who}, who});
    if (channel == DlgFriends::friends)
        for (const auto& [who, pair] : known.FriendList) all.push_back({{pair.online != 1, -pair.lastChat, who}, who});
    if (channel == DlgFriends::black)
        for (const auto& [who, barred] : known.blackList) all.push_back({{-barred.lastChat, who}, who});
    std::ranges::sort(all);
    std::vector<int64_t> people;
    for (const auto& [rank, who] : all) people.push_back(who);
    return people;
}
}  // namespace

void DlgFriends::open(const Screen& view) {
    view.ask({"Challenge@getChallenge"}, [](const Json& running) {
        the<Challenges>().initRunning(running);
        the<Friends>().look();
        the<SceneMain>().showDialogNow<DlgFriends>();
    });
}

void DlgFriends::onCreate() {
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
        follow();
        return true;
    });
}

void DlgFriends::onShow() {
    the<Friends>().fetchLists();
    the<Letters>().fetch();
    menu.close();
    mailbox.closeQuestion();
    conversation.askFrame();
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
    listed.clear();
    chooseTab(ui, tabs, tabs[size_t(channel) - 1].button);
    ui["pnl_friend"].setVisible(channel == recent || channel == friends);
    stayInPlace(listed, ranked(channel));
    select(wanted);
    follow();
    draw();
    ui.scroll("scv_list").jumpToTop();
    bringIntoSight();
}

// What the player sees counts as read. When the list changes, it scrolls to the one whom he is writing to.
void DlgFriends::follow() {
    auto& known = the<Friends>();
    known.look();
    the<Letters>().fetchNew();
    if (channel == mail) return mailbox.follow();
    if (channel == recent) known.lookAtRecent();
    const auto before = listed;
    stayInPlace(listed, ranked(channel));
    select(uid);
    if (listed == before) return;
    drawRows();
    bringIntoSight();
}

void DlgFriends::draw() {
    drawTabs();
    if (channel == mail) return mailbox.draw();
    ui["lb_none"].setVisible(listed.empty());
    drawRows();
    drawRequest();
    if (channel != black) conversation.refreshChat();
}

void DlgFriends::drawTabs() const {
    const bool mailWaits = channel != mail && (the<Letters>().hasUnread() || the<Challenges>().hasChallenge);
    BtnClickActions::showDot(Ui(ui["btn_recently"])["img_tip"], the<Friends>().newChat());
    BtnClickActions::showDot(Ui(ui["btn_mail"])["img_tip"], mailWaits);
}

// ---- The people in the list

const FriendRecord* DlgFriends::find(int64_t wanted) const {
    const auto& known = the<Friends>();
    if (channel == black) return known.blackList.find(wanted);
    const auto& list = channel == friends ? known.FriendList : known.RecentList;
    const auto found = list.find(wanted);
    return found == list.end() ? nullptr : &found->second;
}

// Falls back to the first if that one isn't listed. An open menu belongs to the one before, and closes.
void DlgFriends::select(int64_t wanted) {
    if (channel == mail) return;
    if (!std::ranges::count(listed, wanted)) wanted = listed.empty() ? 0 : listed.front();
    if (std::exchange(uid, wanted) != wanted) menu.close();
    if (channel == black) return;
    the<Friends>().lookAt(uid);
    conversation.ViewGameRefreshChat(uid);
}

// Other platforms than those of the mainland have friends to invite, in the first row.
int DlgFriends::invitations() const { return channel == friends && !the<Platform>().isChineseMainland(); }

void DlgFriends::bringIntoSight() const {
    const auto chosen = std::ranges::find(listed, uid);
    if (chosen != listed.end()) showRow(ui.scroll("scv_list"), invitations() + int(chosen - listed.begin()));
}

void DlgFriends::drawRows() {
    const int invitation = invitations();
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
    if (channel == black)  // no push tells when they come and go
        drawPerson(row, {.uname = known->uname, .force = known->force}, "", {}, unblock);
    else
        drawAcquaintance(row, *known, known->state == FriendRecord::friends, 0);
    row.image("pnl_node").setPicture(who == uid ? "resources/panel/border_076.png" : "resources/panel/border_077.png");
    row["img_tip"].setVisible(channel != black && the<Friends>().RecentChatList.contains(who));
    row.on("pnl_node", [this, who] {
        select(who);
        draw();
    });
    row.on("btn_add", [this, who, &button = row["btn_add"]] {
        select(who);
        draw();
        channel == black ? unblack(who) : menu.open(button);
    });

    const auto& running = the<Challenges>().arry;
    const auto battle = running.find(who);
    const auto id = battle == running.end() ? 0 : battle->second;
    row["btn_challenging"].setVisible(channel != black && id);
    row.on("btn_challenging", [id] { watch({.id = id, .live = true, .mode = GameMode::CHALLENGE}); });
}

void DlgFriends::unblack(int64_t who) {
    claim({"Friend@unblack", who}, [who](const Json&) { the<Friends>().delayBlack({.taruid = who}, false); });
}

// ---- Requests for friendship

// The request is shown above the conversation, which gets less room.
void DlgFriends::drawRequest() const {
    const auto* who = selected();
    const bool asks =
        channel == recent && who && who->state == FriendRecord::asked && who->taruid == the<RoleState>().uinfo.uid;
    auto& request = ui["pnl_request"];
    auto& words = ui.scroll("scv_friends");
    const float top = request.position().y + request.height();
    const float height = (asks ? request.position().y : top) - words.position().y;
    request.setVisible(asks);
    if (asks) ui.label("lb_asking").setText(who->uname);
    if (height == words.height()) return;
    words.setSize({words.width(), height});
    words.jumpToBottom();
}

void DlgFriends::refuseRequest() {
    claim({"Friend@refuse", uid}, [who = uid](const Json&) { the<Friends>().part(who); });
}
