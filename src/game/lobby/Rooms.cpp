#include "Rooms.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "ViewContinue.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "game/platform/loginServer.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"
#include "game/store/TeamOffers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"
#include "game/store/records/GameMode.h"

namespace {
constexpr int cardPictures[] = {1074, 1086, 1075, 1076, 1137, 1136, 1155, 1154, 1107};
enum Place { ladderTop = 7, weekend, contest };

const char* const notYours[] = {"只有亭長可進入當前房間",          "只有縣長可進入當前房間", "只有縣令可進入當前房間",
                                "只有郡守可進入當前房間",          "只有刺史可進入當前房間", "只有州牧可進入當前房間",
                                "只有尚書及以上官職可進入當前房間"};

const CfgRoom* roomAt(int place) { return the<ConfigData>().data.cfg_room.find(GameMode::NORMAL, place); }

// The step of the ladder that the player's office stands on.
int ownRoom() { return std::clamp(the<RoleState>().uinfo.office - offices::first + 1, 1, int(ladderTop)); }

// The one that he sees first. That is up to the server's table of rooms, which may lack some or count otherwise.
int firstInSight() {
    const int office = the<RoleState>().uinfo.office;
    for (int place = 1; place < ladderTop; ++place)
        if (const auto* room = roomAt(place); room && room->minOffice >= office) return place;
    return ladderTop;
}

// 0 if there is none.
int levelCap(int place) {
    const auto* room = roomAt(place);
    const auto* office = room ? the<ConfigData>().data.cfg_office.find(room->minOffice) : nullptr;
    return office ? office->limitLevel : 0;
}

void writeLevelCap(const Ui& card, int cap) {
    constexpr Color parchment = palette("cream");
    UICommon::createRichTextCenter(card["pnl_cap"], TEXT_RTE(TEXT("<1>本區最高可升至<2>{1}<3>級", cap),
                                                             {parchment, palette("green"), parchment}, 21));
    card.label("Text_cap1").setText(TEXT("等級達到{1}級的玩家，仍可獲得君主經驗但不會超過該等級上限", cap));
    card.label("Text_cap2")
        .setText(TEXT("等級超過{1}級的玩家進入本區，將暫時把該玩家的等級下調至{2}級。當玩家離開本區時恢復原本等級", cap,
                      cap));
    auto& rules = card["pnl_rules"];
    card.on("btn_info", [&rules] { rules.show(); });
    addClickEventListener(rules, [&rules] { rules.hide(); });
}

Ref<Widget> cardOf(int place, const std::string& obstacle) {
    auto card = loadItem("ViewContinueRoom.csb");
    const Ui ui(*card);
    ui.image("img_room").setPicture("resources/panel/border_" + std::to_string(cardPictures[place - 1]) + ".png");
    const int cap = place <= ladderTop ? levelCap(place) : 0;
    ui["pnl_foot"].setVisible(cap > 0);
    if (cap) writeLevelCap(ui, cap);
    ui["pnl_locked"].setVisible(!obstacle.empty());
    ui.label("lb_locked").setText(obstacle);
    return card;
}
}  // namespace

void Rooms::create() {
    leaving = false;
    lobby.on("btn_left", [this] { turn(-1); });
    lobby.on("btn_right", [this] { turn(1); });
    lobby.on("btn_go", [this] { go(); });
    lobby.ui["pnl_dif"].onTouch([this](Touch phase, const Finger& finger) {
        constexpr float swipe = 10;
        const auto way = finger.point - finger.start;
        if (phase == Touch::ended && way.length() >= swipe && way.x != 0) turn(way.x < 0 ? 1 : -1);
    });
    lobby.hear([this](const WaitedOn&) {
        leaving = false;
        draw();
    });
    lobby.hear([this](const OfficeChanged&) {
        if (chosen <= ladderTop) chooseOwn();
    });
}

void Rooms::chooseOwn() {
    chosen = firstInSight();
    draw();
}

void Rooms::chooseContest() {
    chosen = contest;
    draw();
}

void Rooms::turn(int step) {
    if (chosen + step < 1 || chosen + step > contest) return;
    const auto before = cardOf(chosen, obstacle());
    chosen += step;
    draw();
    lobby.ui["pnl_dif"].add(before);
    flip(*before, step);
}

// Why the place can't be entered now; empty if it can.
std::string Rooms::obstacle() const {
    const auto state = lobby.contest.state();
    if (chosen == weekend) return lobby.weekend.isOpen() ? "" : TEXT("週末開放");
    if (chosen == contest) return state == Contest::unknown || state == Contest::over ? TEXT("爭奪戰尚未開始") : "";
    if (chosen != ownRoom()) return TEXT(notYours[chosen - 1]);
    return state == Contest::fighting ? TEXT("請先赴皇帝爭奪戰") : "";
}

void Rooms::draw() {
    const auto& ui = lobby.ui;
    auto& area = ui["pnl_dif"];
    area.removeChildren();
    const auto closed = obstacle();
    area.add(cardOf(chosen, closed)).setPosition(area.size().middle());
    ui["btn_left"].setVisible(chosen > 1);
    ui["btn_right"].setVisible(chosen < contest);

    auto& go = ui.button("btn_go");
    go.setPictures("resources/btns/btn_1127.png", "resources/btns/btn_1127_1.png", "resources/btns/btn_1127_2.png");
    if (chosen == contest) lobby.contest.drawWay(go);
    go.setEnabled(closed.empty());
    if (leaving) go.setTouchable(false);
    go.setVisible(chosen != contest || lobby.contest.state() != Contest::waiting);
    ui["pnl_emperor"].setVisible(!go.visible());
    ui.button("btn_team").setEnabled(closed.empty());
    ui["btn_team"].setVisible(chosen <= ladderTop);
}

// The card before turns away to one side while the new one comes from the other.
void Rooms::flip(Widget& before, int step) {
    auto& area = lobby.ui["pnl_dif"];
    auto& next = *area.children().front();
    const auto middle = area.size().middle();
    const auto turnTo = [&before, &next, middle, step](float way) {
        const float angle = way * std::numbers::pi_v<float> / 2;
        before.setScale({std::cos(angle), 1});
        before.setPosition(middle - Vec{float(step) * middle.x * std::sin(angle), 0});
        next.setScale({std::sin(angle), 1});
        next.setPosition(middle + Vec{float(step) * middle.x * std::cos(angle), 0});
    };
    turnTo(0);
    next.run(act::sequence(act::follow(.4f, turnTo), act::call([&before] { before.remove(); })));
}

// ---- Into a room

void Rooms::go() {
    if (chosen == weekend) return lobby.weekend.go();
    if (chosen == contest) return lobby.contest.go();
    askAboutTeam(chosen);
}

// The player may turn to other cards before the answer comes.
void Rooms::askAboutTeam(int place) {
    lobby.ask({"Alliance@getTeamAlly"}, [this, place](const Json& reply) {
        if (!the<TeamOffers>().init(reply)) return askAboutTeam(place);
        const auto invitations = from<std::vector<AllianceRecord>>(reply);
        if (invitations.empty()) return tellLevelCap(place);
        const bool own = the<RoleState>().isSelf(invitations.back().owner);
        the<SceneMain>().showQuestion({.title = TEXT("好友組隊"),
                                       .text = own ? TEXT("您發送的組隊邀請尚未收到回復，確定要獨自征戰?")
                                                   : TEXT("確定拒絕好友的邀請，獨自征戰?"),
                                       .yes = [this, place] { tellLevelCap(place); }});
    });
}

void Rooms::tellLevelCap(int place) {
    const auto& role = the<RoleState>().uinfo;
    const auto enterRoom = [this, place] {
        if (place != ownRoom()) return showTextTip(TEXT(notYours[place - 1]));  // the office may have changed
        tell(EnterRoom{lobby, GameMode::NORMAL, {"Room@select", place}, leave()});
    };
    const int cap = levelCap(place);
    if (!cap || role.level < cap) return enterRoom();
    const auto* level = the<ConfigData>().data.cfg_role.find(cap);
    const bool full = level && role.exp >= level->maxexp - 1;
    the<SceneMain>().showQuestion(
        {.title = TEXT("提示"),
         .text = full ? TEXT("您已達到本區等級上限，無法再獲得更多君主經驗。望您奮勇殺敵，早日晉升更高官職。")
                      : TEXT("您已達到本區等級上限，但仍可獲得君主經驗。望您奮勇殺敵，早日晉升更高官職。"),
         .yes = enterRoom,
         .yesPicture = 1226,
         .onlyYes = true});
}

// The returned function looks again which rooms he can choose.
Act Rooms::leave() {
    leaving = true;
    lobby.ui["btn_go"].setTouchable(false);
    return [this] {
        const auto arrived = [this] {
            leaving = false;
            if (the<RoleState>().uinfo.rid) return void(tell(GoHome{}));  // an answer was lost that had let him in
            lobby.contest.refresh();
        };
        returnToMainServer(lobby.whileShown(arrived), [] { the<GameSocket>().close(TEXT("伺服器連接失敗!")); });
    };
}
