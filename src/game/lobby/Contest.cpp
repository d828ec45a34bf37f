#include "Contest.h"

#include "ViewContinue.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/pictures.h"
#include "game/contest/DlgEmperorReady.h"
#include "game/countries/DlgEmperorScroll.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"
#include "game/store/records/GameMode.h"

void Contest::create() {
    record = {}, role = {}, shown.reset();
    lobby.hear([this](const GoToContest& wish) { enter(wish.fights); });
    lobby.hear([this](const SignedUp&) {
        if (shown) refresh();
    });
    lobby.hear([this](const NewDay&) { refreshButtons(); });
}

Contest::State Contest::state() const {
    if (!record.id) return unknown;
    if (record.endTs) return over;
    const bool takesPart = role.state == 1;
    if (record.idleTs <= now()) return takesPart && !role.receiveAward ? fighting : watching;
    if (role.uid || record.applyEts <= now()) return waiting;
    if (record.applySts > now()) return unknown;
    return the<RoleState>().uinfo.office >= offices::contending ? applying : waiting;
}

// Without an answer the other rooms can be chosen all the same.
void Contest::refresh() {
    shown.reset();
    asked = now();
    const auto showIt = [this] { show(); };
    const auto askRole = [this, showIt](const Json& contest) {
        record = from<ContestRecord>(contest);
        const auto takeRole = [this](const Json& mine) {
            role = from<ContestRole>(mine);
            show();
        };
        lobby.ask({"Emperor@getMyRole"}, takeRole, showIt);
    };
    lobby.ask({"Emperor@getRoom"}, askRole, showIt);
}

void Contest::show() {
    shown = state();
    lobby.showRooms();
    lobby.events.showContest(record);
    drawTime();
    if (shown == applying || shown == fighting)
        lobby.rooms.chooseContest();
    else
        lobby.rooms.draw();
}

void Contest::eachSecond() {
    const auto begun = std::pair(record.applySts <= now(), record.idleTs <= now());
    if (std::exchange(known, begun) != begun) lobby.events.showContest(record);
    if (!shown) return;
    if (*shown != state()) return refresh();
    if (*shown == waiting) drawTime();
    constexpr int64_t pause = 60;
    if (record.runs(now()) && asked + pause <= now()) lookAgain();
}

// The server doesn't tell the lobby how it goes on, and a player who takes part can't play elsewhere until it is over
// for him.
void Contest::lookAgain() {
    asked = now();
    refreshButtons();
    lobby.ask({"Emperor@getMyRole"}, [this](const Json& mine) { role = from<ContestRole>(mine); });
}

void Contest::drawTime() {
    const auto& ui = lobby.ui;
    ui.label("Text_time").setText(TimeUtils::formatTime(double(the<TimeUtils>().secondsUntil(record.idleTs))));
    UICommon::setUIsleftPos({&ui["Text_3"], &ui["Text_time"], &ui["Text_1"]}, 0, 6);
}

void Contest::refreshButtons() {
    lobby.ask({"Emperor@getRoom"}, [this](const Json& contest) {
        record = from<ContestRecord>(contest);
        lobby.events.showContest(record);
    });
}

// ---- Into the contest

void Contest::drawWay(Button& go) const {
    if (state() == applying) setButtonPicture(go, 1208);
    if (state() == watching) setButtonPicture(go, 1211);
}

void Contest::go() {
    if (state() == applying) return apply();
    if (state() == fighting || state() == watching) enter(state() == fighting);
}

// The contest may have ended since the player looked at it, and the next one have begun.
void Contest::enter(bool fights) {
    lobby.ask({"Emperor@getRoom"}, [this, fights](const Json& contest) {
        record = from<ContestRecord>(contest);
        if (!record.runs(now())) return refresh();
        const auto refused = lobby.rooms.leave();
        if (fights)
            tell(EnterRoom{lobby, GameMode::EMPEROR, {"Emperor@joinBattle"}, refused});
        else
            tell(WatchContest{.from = lobby, .rid = record.id, .refused = refused});
    });
}

void Contest::apply() {
    the<SceneMain>().showDialogAlertYesNo(TEXT("主公，是否確定報名?"), [this] {
        lobby.ask({"Emperor@apply"}, [this](const Json&) {
            the<SceneMain>().showDialog<DlgEmperorScroll>();
            refresh();
        });
    });
}
