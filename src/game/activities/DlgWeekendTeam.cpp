#include "DlgWeekendTeam.h"

#include <algorithm>

#include "DlgFriendTeamWeekend.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillInTurn.h"
#include "game/scene/wishes.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
const WeekendRoster& team() { return the<WeekendRoster>(); }
}  // namespace

// A player without a team begins one. If a push came after the call was sent, the answer may lack its change: then the
// call is made again.
void DlgWeekendTeam::open(const Screen& screen) {
    const auto ifLatest = [&screen](auto act) {
        return [=, &screen](const Json& reply) { team().latest.isNewerThanAnswer() ? open(screen) : act(reply); };
    };
    const auto show = [](const WeekendTeamInfo& info) {
        the<WeekendRoster>().take(info);
        the<SceneMain>().showDialogNow<DlgWeekendTeam>();
    };
    const auto goOn = [=, &screen](const Json& reply) {
        const auto info = from<WeekendTeamInfo>(reply);
        if (info.queue.uid) return show(info);
        const auto begin = [=](const Json& created) {
            auto begun = info;
            begun.queue = from<WeekendQueue>(created);
            show(begun);
        };
        screen.ask({"WeekendGame@create"}, ifLatest(begin));
    };
    screen.ask({"WeekendGame@getMyQueue"}, ifLatest(goOn));
}

void DlgWeekendTeam::onCreate() {
    on("btn_join", [this] { askToMatch(); });
    on("btn_cancel", [this] { ask({"WeekendGame@matchCancel"}); });
    on("btn_dissolve",
       [this] { askToLeave(TEXT("解散隊伍"), TEXT("您確定解散隊伍嗎？ "), TEXT("解散週末活動隊伍成功")); });
    on("btn_quit", [this] { askToLeave(TEXT("退出隊伍"), TEXT("您確定退出隊伍嗎？ "), TEXT("退出週末活動隊伍成功")); });
    hear([this](const TeamLeft& news) { lookAgain(news.words); });
    scheduleNode(
        ui["lb_time"], [this] { drawWaiting(); }, 1);
}

void DlgWeekendTeam::onShow() { ui.scroll("scv_apply").removeChildren(); }

void DlgWeekendTeam::draw() {
    drawButtons();
    drawPlaces();
    drawInvitations();
}

// Late news may tell of the team before, when he is in the next one already. Only the server knows.
void DlgWeekendTeam::lookAgain(const std::string& words) {
    const auto close = [this, words] { closeWith(words); };
    const auto look = [=, this](const Json& reply) {
        if (team().latest.isNewerThanAnswer()) return lookAgain(words);
        const auto info = from<WeekendTeamInfo>(reply);
        info.queue.uid ? the<WeekendRoster>().take(info) : close();
    };
    ask({"WeekendGame@getMyQueue"}, look, close);
}

void DlgWeekendTeam::closeWith(const std::string& words) {
    showTextTip(words);
    onClose();
}

// ---- The team's state

void DlgWeekendTeam::drawButtons() const {
    const bool forming = team().isForming(), matching = team().queue.state == WeekendQueue::matching;
    const bool leads = team().isLed();
    ui["img_back"].setVisible(forming || matching);
    for (const auto* button : {"btn_join", "btn_dissolve"}) ui[button].setVisible(forming && leads);
    ui["btn_quit"].setVisible(forming && !leads);
    ui["btn_cancel"].setVisible(matching && leads);
    for (const auto* part : {"lb_timeTip", "lb_time"}) ui[part].setVisible(matching);
    drawWaiting();
}

// The search can be cancelled only after a while.
void DlgWeekendTeam::drawWaiting() const {
    if (team().queue.state != WeekendQueue::matching) return;
    constexpr int64_t patience = 30;
    const auto waited = std::max<int64_t>(now() - team().queue.ts, 0);
    ui.label("lb_time").setText(TimeUtils::formatTime(double(waited)));
    ui.button("btn_cancel").setEnabled(waited >= patience);
}

void DlgWeekendTeam::askToMatch() {
    const auto missing = team().namesOfInvited();
    const auto words = TEXT_RTE(missing.empty() ? "<1>" + TEXT("確定現在就要報名嗎？")
                                                : TEXT("<1>您尚未收到好友<2>{1}<1>對邀請的回復，確定現在就要報名嗎？"),
                                {palette("bronze"), palette("linen")}, 24, {missing});
    const auto match = [this] {
        ask({"WeekendGame@matchStart"}, [](const Json&) { showTextTip(TEXT("報名成功，匹配中...")); });
    };
    the<SceneMain>().showQuestion({.title = TEXT("提示"), .rich = words, .yes = whileShown(match)});
}

void DlgWeekendTeam::askToLeave(const std::string& title, const std::string& text, const std::string& left) {
    const auto leave = [this, left] { ask({"WeekendGame@leave"}, [this, left](const Json&) { closeWith(left); }); };
    the<SceneMain>().showQuestion({.title = title, .text = text, .yes = whileShown(leave)});
}

// ---- Its places

void DlgWeekendTeam::drawPlaces() {
    const auto* game = the<ConfigData>().data.cfg_weekend_game.find(team().queue.mode);
    const int taken = int(team().places.size()), most = game ? game->memberNum : taken;
    const int shown = team().isForming() ? most : std::min(most, taken);
    fillList(ui.scroll("scv_player"), "DlgPlayerItem.csb", shown, [this](const Ui& card, int i) {
        if (size_t(i) < team().places.size())
            drawPlace(card, team().places[size_t(i)]);
        else
            drawEmptyPlace(card);
    });
}

void DlgWeekendTeam::drawPlace(const Ui& card, const WeekendRoster::Place& place) {
    card["btn_add"].hide();
    card["img_player"].setVisible(!place.invite);
    card.image("img_player").setPicture(lordFace(place.force));
    card["lb_waiting"].setVisible(place.invite);
    card["img_header"].setVisible(place.position == 1 && !place.invite);
    card["img_battle"].setVisible(place.rid && !place.invite);
    card.label("Text_name").setText(place.uname);
    card["btn_cancel"].setVisible(team().isForming() && team().isLed() && !the<RoleState>().isSelf(place.uid));
    card.on("btn_cancel", [this, place] { askToPart(place); });
    card.on("img_player", [this, uid = place.uid] { tell(ShowLord{*this, uid}); });
}

void DlgWeekendTeam::drawEmptyPlace(const Ui& card) {
    for (const auto* part : {"img_player", "lb_waiting", "img_header", "img_battle", "btn_cancel"}) card[part].hide();
    card.label("Text_name").setText("");
    card["btn_add"].show();
    card.button("btn_add").setEnabled(the<RoleState>().isSelf(team().queue.uid));
    card.on("btn_add", [this] { chooseFriend(); });
}

void DlgWeekendTeam::chooseFriend() {
    ask({"Friend@getFriendList"}, [](const Json& friends) {
        the<Friends>().initFriends(friends);
        the<SceneMain>().showDialog<DlgFriendTeamWeekend>(from<std::vector<FriendRecord>>(friends));
    });
}

// Removes a member, or takes an invitation back.
void DlgWeekendTeam::askToPart(const WeekendRoster::Place& place) {
    const auto part = [this, place] {
        const auto now = std::ranges::find(team().places, place.uid, &WeekendRoster::Place::uid);
        if (now == team().places.end() || now->invite != place.invite) return;  // he has answered meanwhile
        const char* call = place.invite ? "WeekendGame@cancel" : "WeekendGame@kick";
        ask({call, place.uid}, [invite = place.invite](const Json&) {
            if (invite) showTextTip(TEXT("取消邀請成功"));
        });
    };
    the<SceneMain>().showQuestion({.title = place.invite ? TEXT("取消邀請") : TEXT("踢出隊伍"),
                                   .text = place.invite ? TEXT("您確定取消邀請 {1} 加入隊伍嗎？", place.uname)
                                                        : TEXT("您確定要將 {1} 踢出隊伍嗎？", place.uname),
                                   .yes = whileShown(part)});
}

// ---- Invitations to the player

void DlgWeekendTeam::drawInvitations() {
    const auto& invitations = team().invitations;
    ui["lb_none"].setVisible(invitations.empty());
    fillInTurn(ui.scroll("scv_apply"), "DlgWeekendItem.csb", int(invitations.size()), [this](const Ui& row, int i) {
        const auto& invitation = team().invitations[size_t(i)];
        row.label("Text_name").setText(TEXT("{1} 邀請您組隊參加週末活動", invitation.uname));
        row.image("img_role").setPicture(lordFace(invitation.force));
        row.on("btn_ignore", [this, queue = invitation.queue] { ignore(queue); });
        row.on("btn_team", [this, invitation] { askToJoin(invitation); });
    });
}

void DlgWeekendTeam::ignore(int64_t leader) {
    claim({"WeekendGame@refuse", leader}, [leader](const Json&) { the<WeekendRoster>().removeInvitation(leader); });
}

void DlgWeekendTeam::askToJoin(const WeekendInvitation& invitation) {
    if (!team().isForming()) return showTextTip(TEXT("您正在匹配隊伍中，不能加入其它隊伍"));
    the<SceneMain>().showQuestion({.title = TEXT("好友邀請"),
                                   .text = TEXT("確定加入 {1} 隊伍參加週末活動嗎？", invitation.uname),
                                   .yes = whileShown([this, leader = invitation.queue] { join(leader); })});
}

// His own team may have begun to look for rivals since he was asked.
void DlgWeekendTeam::join(int64_t leader) {
    if (!team().isForming()) return showTextTip(TEXT("您正在匹配隊伍中，不能加入其它隊伍"));
    const auto take = [](const Json& joined) { the<WeekendRoster>().take(from<WeekendTeamInfo>(joined)); };
    const auto draw = [this](const Json&) { team().latest.isNewerThanAnswer() ? open(*this) : onShow(); };
    claim({"WeekendGame@accept", leader}, {.counted = take, .shown = draw, .refused = [this] { open(*this); }});
}
