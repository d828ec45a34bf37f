#include "DlgFriendTeam.h"

#include <algorithm>

#include "drawPerson.h"
#include "game/connection/GameSocket.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/ConfigData.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/roomTier.h"
#include "game/store/news.h"
#include "showLord.h"

namespace {
enum Side { nobody, invited, invites };  // by the player; the player

Side sideOf(const AllianceRecord& offer) {
    if (!offer.id || !offer.owner || !offer.other) return nobody;
    return the<RoleState>().isSelf(offer.owner) ? invited : invites;
}

int64_t partnerIn(const AllianceRecord& offer) {
    return !offer.owner || the<RoleState>().isSelf(offer.owner) ? offer.other : offer.owner;
}

int tierOf(int office) { return tierTogether(the<ConfigData>().data, office); }

bool canCome(const FriendRecord& who) {
    return !who.rid && tierOf(who.office) == tierOf(the<RoleState>().uinfo.office);
}
}  // namespace

void DlgFriendTeam::open(const Screen& lobby) {
    lobby.ask({"Alliance@getTeamAlly"}, [&lobby](const Json& offers) {
        lobby.ask({"Friend@getFriendList"}, [&lobby, offers](const Json& friends) {
            the<SceneMain>().showDialog<DlgFriendTeam>(lobby, from<std::vector<AllianceRecord>>(offers),
                                                       from<std::vector<FriendRecord>>(friends));
        });
    });
}

bool DlgFriendTeam::tellOf(const Screen& lobby, const AllianceRecord& offer) {
    if (sideOf(offer) == nobody || the<SceneMain>().isAsking()) return false;
    the<SceneMain>().showQuestion({.title = TEXT("組隊邀請"),
                                   .text = TEXT("您有新的一份組隊邀請未處理,是否請前往處理?"),
                                   .yes = lobby.whileShown([&lobby] { open(lobby); })});
    return true;
}

void DlgFriendTeam::onCreate() {
    if (!build("DlgFriendTeam.csb")) return;
    hear([this](const TeamOffered& news) {
        RefreshTeamInfo(news.offer);
        return true;
    });
}

// Those who are asked to answer come first.
void DlgFriendTeam::onShow(const Screen& opener, const std::vector<AllianceRecord>& offers,
                           const std::vector<FriendRecord>& friends) {
    lobby = &opener;
    mates.clear();
    for (const auto& who : friends)
        if (canCome(who)) mates.push_back({who, {}});
    for (const auto& offer : offers)
        if (auto* mate = find(partnerIn(offer)); mate && !offer.rid) mate->offer = offer;
    std::ranges::stable_sort(mates, std::greater(), [](const Mate& mate) {
        return std::tuple(sideOf(mate.offer), mate.who.lastChat, mate.who.force);
    });
    draw();
    ui.scroll("scv_list").jumpToTop();
}

DlgFriendTeam::Mate* DlgFriendTeam::find(int64_t uid) {
    const auto found = std::ranges::find(mates, uid, [](const Mate& mate) { return otherOf(mate.who); });
    return found == mates.end() ? nullptr : &*found;
}

void DlgFriendTeam::RefreshTeamInfo(const AllianceRecord& offer) {
    auto* mate = find(partnerIn(offer));
    if (!mate) return;
    mate->offer = sideOf(offer) == nobody ? AllianceRecord() : offer;
    draw();
}

// ---- The list

void DlgFriendTeam::draw() {
    ui["lb_none"].setVisible(mates.empty());
    fillList(ui.scroll("scv_list"), "DlgFriendsItem.csb", int(mates.size()),
             [this](const Ui& row, int i) { drawRow(row, mates[size_t(i)]); });
}

void DlgFriendTeam::drawRow(const Ui& row, const Mate& mate) {
    constexpr int buttons[] = {1229, 1230, 1231};
    const auto side = sideOf(mate.offer);
    drawPerson(row, mate.who, "", {}, buttons[side]);
    row["Text_name"].setY(row["btn_add"].position().y);  // it stands alone
    row.on("btn_add", [this, mate, side] {
        if (side == nobody) return invite(otherOf(mate.who));
        side == invited ? withdraw(mate) : answer(mate);
    });
    row.on("Panel_role", [this, uid = otherOf(mate.who)] { showLord(*this, uid); });
}

// ---- Invitations

void DlgFriendTeam::invite(int64_t uid) {
    ask({"Alliance@applyTeamAlly", uid}, [this, uid](const Json& reply) {
        for (auto& mate : mates)
            if (sideOf(mate.offer) == invited) mate.offer = {};
        if (auto* mate = find(uid)) mate->offer = from<AllianceRecord>(reply);
        draw();
    });
}

void DlgFriendTeam::withdraw(const Mate& mate) {
    ask({"Alliance@cancelTeamAlly", mate.offer.id}, [this, uid = otherOf(mate.who)](const Json&) { forget(uid); });
}

void DlgFriendTeam::answer(const Mate& mate) {
    constexpr Color cream{243, 229, 192};
    constexpr AlertTip tip{.pictures = AlertTip::Pictures{1061, 1060, 1140}};
    const auto id = mate.offer.id;
    const auto join = [this, id] {
        ask({"Home@selectServer", int(GameMode::NORMAL)}, [this, id](const Json& place) { accept(id, place); });
    };
    const auto reject = [this, id, uid = otherOf(mate.who)] {
        ask({"Alliance@rejectTeamAlly", id}, [this, uid](const Json&) { forget(uid); });
    };
    the<SceneMain>().showDialogAlert(TEXT("{1} 邀請您開始新的征程", mate.who.uname), whileShown(join),
                                     whileShown(reject), tip, cream);
}

void DlgFriendTeam::forget(int64_t uid) {
    if (auto* mate = find(uid)) mate->offer = {};
    draw();
}

// ---- Into the pair's room, which a push leads to

// Rooms are on a server of their own.
void DlgFriendTeam::accept(int64_t offer, const Json& place) {
    const auto lost = [] { the<GameSocket>().close(TEXT("伺服器連接失敗!")); };
    const auto lookAgain = lobby->whileShown([this, place] { comeBack(place); });
    const auto refused = lobby->whileShown([lookAgain, lost] {
        if (the<GameSocket>().hasConnected()) returnToMainServer(lookAgain, lost);
    });
    loginServer(
        from<ServerAssignment>(place),
        [offer, refused] {
            the<GameSocket>().send({"Alliance@acceptTeamAlly", offer}, {}, refused);
        },
        lost);
}

// What was told on the way between the servers is lost: the friend may have been faster, with the player or alone.
void DlgFriendTeam::comeBack(const Json& place) {
    onClose();
    if (the<RoleState>().uinfo.rid)
        tell(RoomFound{place});
    else
        open(*lobby);
}
