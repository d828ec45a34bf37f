#include "TopBar.h"

#include <algorithm>

#include "core/now.h"
#include "game/home/MainView.h"
#include "game/scene/fitWidth.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/news.h"
#include "game/store/words/roomTime.h"

namespace {
constexpr int speedsShown = 4;  // seconds

struct Speeds {
    int64_t coinSpeed = 0, foodSpeed = 0;
    RECORD(coinSpeed, foodSpeed)
};
}  // namespace

void TopBar::create() {
    speedsSince = 0;
    started = false;
    screen.hear([this](const PlayerChanged&) { drawMoney(); });
    screen.on("pnl_infoX", [this] { askSpeeds(); });
    drawMoney();
    drawTime();
}

void TopBar::eachSecond() {
    drawTime();
    tellStart();
    if (now() >= speedsSince + speedsShown) showSpeeds(false);
}

void TopBar::drawMoney() {
    const auto& user = the<RoleState>();
    const auto coin = std::to_string(std::max<int64_t>(user.uinfo.coin, 0));
    screen.ui.label("lb_tongqian").setText(user.isLYC() ? "9999999+" : coin);  // copper never runs out there
    screen.ui.label("lb_liangcao").setText(std::to_string(std::max<int64_t>(user.uinfo.food, 0)));
}

void TopBar::drawTime() {
    const auto time = the<RoleState>().isLYC() ? luoyangTime : roomTime;
    constexpr float widest = 112;
    screen.ui.label("Text_year").setText(time(the<RoomState>().roomInfo, now()));
    fitWidth(screen.ui.label("Text_year"), widest);
}

void TopBar::tellStart() {
    constexpr int worthTelling = 10;  // seconds
    const auto begins = the<RoomState>().roomInfo.startTs, since = now() - begins;
    if (started || !begins || since < 0) return;
    started = true;
    if (since < worthTelling && !the<RoleState>().isLYC()) tell(Broadcast{TEXT("戰鬥的號角吹響了~")});
}

// ---- What comes in: for a while it stands in place of what is there

void TopBar::showSpeeds(bool shown) {
    for (const auto* amount : {"lb_tongqian", "lb_liangcao"}) screen.ui[amount].setVisible(!shown);
    for (const auto* speed : {"lb_speed_tongqian", "lb_speed_liangcao"}) screen.ui[speed].setVisible(shown);
}

void TopBar::askSpeeds() {
    if (now() < speedsSince + speedsShown) return;
    speedsSince = now();
    screen.ask({"Role@getSpeed"}, [this](const Json& reply) {
        const auto speeds = from<Speeds>(reply);
        screen.ui.label("lb_speed_tongqian").setText(TEXT("+{1}/小時", speeds.coinSpeed));
        screen.ui.label("lb_speed_liangcao").setText(TEXT("+{1}/小時", speeds.foodSpeed));
        showSpeeds(true);
    });
}
