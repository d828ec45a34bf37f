#include "DlgFriendTeam.h"

#include <algorithm>

#include "core/palette.h"
#include "core/toast.h"
#include "drawPerson.h"
#include "game/connection/GameSocket.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/stayInPlace.h"
#include "game/scene/wishes.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/roomTier.h"
#include "game/store/news.h"

namespace {
using Side = TeamOffers::Side;

int tierOf(int office) { return tierTogether(the<ConfigData>().data, office); }

bool canCome(const FriendRecord& who) {
    return !who.rid && tierOf(who.office) == tierOf(the<RoleState>().uinfo.office);
}

Side sideOf(int64_t uid) { return TeamOffers::sideOf(the<TeamOffers>().find(uid)); }

// Those who are asked to answer come first.
std::vector<int64_t> mates() {
    std::vector<std::pair<std::tuple<Side, int64_t, int>, int64_t>> ranked;
    for (const auto& [uid, who] : the<Friends>().FriendList)
        if (canCome(who)) ranked.push_back({{sideOf(uid), who.lastChat, who.force}, uid});
    std::ranges::stable_sort(ranked, std::greater(), [](const auto& mate) { return mate.first; });
    std::vector<int64_t> uids;
    for (const auto& [rank, uid] : ranked) uids.push_back(uid);
    return uids;
}
}  // namespace

void DlgFriendTeam::open(const Screen& lobby) {
    lobby.ask({"Alliance@getTeamAlly"}, [&lobby](const Json& offers) {
        if (!the<TeamOffers>().init(offers)) return open(lobby);
        lobby.ask({"Friend@getFriendList"}, [&lobby](const Json& friends) {
            the<Friends>().initFriends(friends);
            the<SceneMain>().showDialogNow<DlgFriendTeam>(lobby);
        });
    });
}

bool DlgFriendTeam::tellOf(const Screen& lobby, const AllianceRecord& offer) {
    if (TeamOffers::sideOf(offer) == Side::nobody || the<SceneMain>().isAsking()) return false;
    the<SceneMain>().showQuestion({.title = TEXT("組隊邀請"),
                                   .text = TEXT("您有新的一份組隊邀請未處理,是否請前往處理?"),
                                   .yes = lobby.whileShown([&lobby] { open(lobby); })});
    return true;
}

void DlgFriendTeam::onCreate() {
    hear([](const TeamOffered&) { return true; });  // the open list shows the offer
}

void DlgFriendTeam::onShow(const Screen& opener) {
    lobby = &opener;
    listed.clear();
    ui.scroll("scv_list").jumpToTop();
}

// ---- The list

void DlgFriendTeam::draw() {
    stayInPlace(listed, mates());
    ui["lb_none"].setVisible(listed.empty());
    fillList(ui.scroll("scv_list"), "DlgFriendsItem.csb", int(listed.size()),
             [this](const Ui& row, int i) { drawRow(row, listed[size_t(i)]); });
}

void DlgFriendTeam::drawRow(const Ui& row, int64_t uid) {
    constexpr int buttons[] = {1229, 1230, 1231};
    const auto known = the<Friends>().FriendList.find(uid);
    if (known == the<Friends>().FriendList.end()) return;
    drawPerson(row, known->second, "", {}, buttons[sideOf(uid)]);
    row["Text_name"].setY(row["btn_add"].position().y);  // in the middle, as it is the only line
    row.on("btn_add", [this, uid] { act(uid); });
    row.on("Panel_role", [this, uid] { tell(ShowLord{*this, uid}); });
}

// ---- Invitations

void DlgFriendTeam::act(int64_t uid) {
    switch (sideOf(uid)) {
        case Side::nobody:
            return claim({"Alliance@applyTeamAlly", uid},
                         [](const Json& offer) { the<TeamOffers>().invite(from<AllianceRecord>(offer)); });
        case Side::invited:
            return end("Alliance@cancelTeamAlly", uid);
        case Side::invites:
            return askToAnswer(uid);
    }
}

void DlgFriendTeam::end(const char* call, int64_t uid) {
    if (const auto id = the<TeamOffers>().find(uid).id)
        claim({call, id}, [id](const Json&) { the<TeamOffers>().forget(id); });
}

// The friend may have withdrawn his offer before the player answers.
void DlgFriendTeam::askToAnswer(int64_t uid) {
    constexpr AlertTip tip{.pictures = AlertTip::Pictures{1061, 1060, 1140}};
    const auto join = [this, uid] {
        if (sideOf(uid) != Side::invites) {
            showTextTip(TEXT("對方申請已經取消"));
            return open(*lobby);  // without him, if he has gone alone
        }
        ask({"Home@selectServer", int(GameMode::NORMAL)},
            [this, id = the<TeamOffers>().find(uid).id](const Json& place) { accept(id, place); });
    };
    const auto reject = [this, uid] {
        if (sideOf(uid) == Side::invites) end("Alliance@rejectTeamAlly", uid);  // the player's own may still wait
    };
    const auto& friends = the<Friends>().FriendList;
    const auto who = friends.find(uid);
    if (who == friends.end()) return;
    the<SceneMain>().showDialogAlert(TEXT("{1} 邀請您開始新的征程", who->second.uname), whileShown(join),
                                     whileShown(reject), tip, palette("linen"));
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

// Pushes are lost while changing servers: the friend may have started meanwhile, with the player or alone.
void DlgFriendTeam::comeBack(const Json& place) {
    onClose();
    if (the<RoleState>().uinfo.rid)
        tell(RoomFound{place});
    else
        open(*lobby);
}
