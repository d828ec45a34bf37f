#include "EventRow.h"

#include <algorithm>
#include <numeric>

#include "ViewContinue.h"
#include "core/TimeUtils.h"
#include "core/strings.h"
#include "game/scene/countDown.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

namespace {
// From the right, with the label of the time that is left.
const std::pair<const char*, const char*> row[] = {
    {"btn_activity", ""},
    {"btn_emperor", ""},
    {"btn_goToGuess", ""},
    {"btn_areaact", "Text_AreaActTs"},
    {"btn_limitRecruit", "lb_limtTimeR"},
    {"btn_mshop", "lb_shopTime"},
    {"btn_festival", ""},
    {"btn_onecharge", "lb_onechargeTs"},
    {"btn_platchange", ""},
    {"btn_tavern", "lb_tavernTime"},
};

int64_t now() { return the<TimeUtils>().getUnixTimeStamp(); }

struct Event {
    int open = 0;
    int64_t sts = 0, ets = 0;
    int64_t chargeTs = 0, fetchTs = 0;  // of the daily top-up: when it was paid, when its award was fetched
    struct Tavern {
        int gidID = 0;             // how many rounds are behind the player
        std::vector<double> gids;  // what is left to choose from
        int isOver = 0;
        RECORD(gidID, gids, isOver)

        bool isEmpty() const {
            constexpr int rounds = 5, offered = 3;
            const auto end = gids.begin() + std::min<ptrdiff_t>(offered, std::ssize(gids));
            return isOver || (gidID >= rounds && std::accumulate(gids.begin(), end, 0.) != 0);
        }
    } info;
    RECORD(open, sts, ets, chargeTs, fetchTs, info)

    int64_t end() const { return open && sts <= now() ? ets : 0; }
};
}  // namespace

void EventRow::create() {
    lobby.hear([this](const OffersChanged&) { showOffer(); });
    for (const auto& [button, time] : row) lobby.ui[button].setVisible(std::string("btn_activity") == button);
}

void EventRow::refresh() {
    showOffer();
    askEvent("Award@getActivityShop", "btn_mshop");
    askEvent("Award@getActivityGeneral", "btn_limitRecruit");
    lobby.ask({"Award@getActivityUsual"},
              [this](const Json& feast) { show("btn_festival", feast.is_structured() && !feast.empty()); });
    lobby.ask({"Award@getOneCharge"}, [this](const Json& reply) {
        const auto offer = from<Event>(reply);
        showUntil("btn_onecharge", offer.end());
        lobby.dots.light("btn_onecharge", offer.chargeTs > 0 && offer.fetchTs <= 0);
    });
    askTavern();
}

void EventRow::askEvent(const std::string& call, const std::string& button) {
    lobby.ask({call}, [this, button](const Json& reply) { showUntil(button, from<Event>(reply).end()); });
}

void EventRow::askTavern() {
    if (the<UserData>().uinfo.office < 2) return;
    lobby.ask({"Award@getActivityTavern"}, [this](const Json& reply) {
        const auto tavern = from<Event>(reply);
        showUntil("btn_tavern", tavern.info.isEmpty() ? 0 : tavern.end());
    });
}

void EventRow::showOffer() {
    for (const auto& offer : the<UserData>().AreaActInfo)
        if (offer.userendTs > now() && !offer.finishTs) return showUntil("btn_areaact", offer.userendTs);
    showUntil("btn_areaact", 0);
}

void EventRow::show(const std::string& button, bool on) {
    lobby.ui[button].setVisible(on);
    arrange();
}

void EventRow::showUntil(const std::string& button, int64_t end) {
    show(button, end > now());
    if (end <= now()) return;
    const auto& [name, time] = *std::ranges::find(row, button, [](const auto& event) { return event.first; });
    countDown(lobby.ui.label(time), end, [this, button] {
        show(button, false);
        if (button == "btn_areaact") showOffer();  // there may be another
    });
}

// Side by side from the right, without gaps. What would cover the player's panel stands in a second row.
void EventRow::arrange() {
    constexpr float playerPanel = 330, nextRow = 112;
    const auto& panel = lobby.ui["Pnl_info"];
    float x = 0, y = 0;
    for (const auto& [name, time] : row) {
        auto& button = lobby.ui[name];
        if (!button.visible()) continue;
        if (panel.position().x + x - button.width() < playerPanel) {
            x = -button.width();  // beside the round buttons
            y -= nextRow;
        }
        button.setPosition({x, y});
        x -= button.width();
    }
}
