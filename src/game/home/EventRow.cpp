#include "EventRow.h"

#include <algorithm>

#include "MainView.h"
#include "core/now.h"
#include "game/scene/countDown.h"
#include "game/scene/lessons.h"
#include "game/store/Offers.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"
#include "game/store/records/ContestRecord.h"
#include "game/store/records/tavern.h"

namespace {
// From the right, with the label of the time that is left.
const std::pair<const char*, const char*> row[] = {
    {"btn_activity", ""},
    {"btn_emperor", ""},
    {"btn_goToGuess", ""},
    {"btn_chargegift", "Text_ChargeTs"},
    {"btn_areaact", "Text_AreaActTs"},
    {"btn_limitRecruit", "lb_limtTimeR"},
    {"btn_mshop", "lb_shopTime"},
    {"btn_guess", ""},
    {"btn_festival", ""},
    {"btn_onecharge", "lb_onechargeTs"},
    {"btn_platchange", ""},
    {"btn_tavern", "lb_tavernTime"},
};

constexpr float rowHeight = 112, gap = 8;

// Events begin at full hours. Clients ask spread over a minute, and only when the hour has surely begun for the server.
int64_t thisHour() {
    constexpr int64_t hour = 3600, apart = 60, surely = 2;
    return (now() - surely - the<RoleState>().uinfo.uid % apart) / hour;
}
}  // namespace

void EventRow::create() {
    asked = thisHour();
    toCome.clear();
    screen.hear([this](const OffersChanged&) {
        showOffer();
        showGift();
    });
    screen.hear([this](const OneChargeFinished&) {
        toppedUp.came();
        screen.dots.set(Waiting::oneCharge);
        askDailyGift();  // it may have been fetched by now
        return true;
    });
    screen.hear([this](const FestivalOver&) { show("btn_festival", false); });
    screen.hear([this](const TavernClosed&) { askTavern(); });
    screen.hear([this](const Lesson&) { show("btn_tavern", false); });
    screen.hear([this](const LessonsOver&) { askTavern(); });
    for (const auto& [button, time] : row) screen.ui[button].setVisible(std::string("btn_activity") == button);
}

void EventRow::refresh() {
    showOffer();
    showGift();
    ask(true);
}

void EventRow::eachSecond() {
    if (asked < thisHour()) ask(false);
    std::erase_if(toCome, [this](const auto& entry) {
        const auto& [button, begin] = entry;
        if (begin > now()) return false;
        show(button, true);
        return true;
    });
}

void EventRow::ask(bool again) {
    asked = thisHour();
    const auto wants = [&](const char* button) { return again || !screen.ui[button].visible(); };
    if (wants("btn_mshop")) askEvent("Award@getActivityShop", "btn_mshop");
    if (wants("btn_limitRecruit")) askEvent("Award@getActivityGeneral", "btn_limitRecruit");
    if (wants("btn_festival"))
        screen.ask({"Award@getActivityUsual"},
                   [this](const Json& feast) { show("btn_festival", feast.is_structured() && !feast.empty()); });
    if (wants("btn_onecharge")) askDailyGift();
    if (wants("btn_tavern")) askTavern();
}

void EventRow::askEvent(const std::string& call, const std::string& button) {
    screen.ask({call}, [this, button](const Json& reply) { showUntil(button, from<Event>(reply).end(now())); });
}

void EventRow::askDailyGift() {
    screen.ask({"Award@getOneCharge"}, [this](const Json& reply) {
        if (toppedUp.isNewerThanAnswer()) return askDailyGift();
        const auto gift = from<DailyGift>(reply);
        showUntil("btn_onecharge", gift.end(now()));
        screen.dots.set(Waiting::oneCharge, gift.end(now()) && gift.isReady());
    });
}

void EventRow::askTavern() {
    const auto& user = the<RoleState>();
    if (user.uinfo.office < offices::first || user.in_guide) return;
    screen.ask({"Award@getActivityTavern"}, [this](const Json& reply) {
        if (!the<RoleState>().in_guide) showUntil("btn_tavern", from<TavernRecord>(reply).end(now()));
    });
}

void EventRow::showOffer() {
    const auto offers = the<Offers>().open();
    showUntil("btn_areaact", offers.empty() ? 0 : offers.front().userendTs);
}

void EventRow::showGift() {
    const auto& award = the<Offers>().charge_award;
    showUntil("btn_chargegift", award && the<RoleState>().isInRoom() ? award->endTs : 0);
}

void EventRow::showContest(const ContestRecord& contest) {
    const bool runs = contest.id && !contest.endTs && contest.applySts <= now();
    show("btn_emperor", runs);
    show("btn_goToGuess", runs && contest.idleTs <= now() && !the<RoleState>().isEmperor());
}

void EventRow::askContest() {
    const auto& user = the<RoleState>();
    if (user.in_watch) return show("btn_goToGuess", true);
    if (user.isEmperor() || user.uinfo.office < offices::watching) return;
    screen.ask({"Emperor@getRoom"}, [this](const Json& reply) {  // the buttons stay if it ends during the match
        const auto contest = from<ContestRecord>(reply);
        if (contest.id && !contest.endTs)
            toCome = {{"btn_emperor", contest.applySts}, {"btn_goToGuess", contest.idleTs}};
        eachSecond();
    });
}

void EventRow::show(const std::string& button, bool on) {
    screen.ui[button].setVisible(on);
    arrange();
}

void EventRow::showUntil(const std::string& button, int64_t end) {
    show(button, end > now());
    if (end <= now()) return;
    const auto& [name, time] = *std::ranges::find(row, button, [](const auto& event) { return event.first; });
    countDown(screen.ui.label(time), end, [this, button] {
        show(button, false);
        if (button == "btn_areaact") showOffer();  // there may be another
    });
}

// Side by side from the right, in as many rows as it takes.
void EventRow::arrange() {
    const auto& panel = screen.ui["Pnl_info"];
    float x = panel.width(), y = panel.height();
    for (const auto& [name, time] : row) {
        auto& button = screen.ui[name];
        if (!button.visible()) continue;
        if (x < button.width()) {
            x = panel.width();
            y -= rowHeight;
        }
        button.setPosition({x, y});
        x -= button.width() + gap;
    }
}
