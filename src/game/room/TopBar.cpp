#include "TopBar.h"

#include <algorithm>

#include "core/TimeUtils.h"
#include "game/home/MainView.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/roomTime.h"

namespace {
constexpr int speedsShown = 4;  // seconds

int64_t now() { return the<TimeUtils>().getUnixTimeStamp(); }

struct Speeds {
    int64_t coinSpeed = 0, foodSpeed = 0;
    RECORD(coinSpeed, foodSpeed)
};
}  // namespace

void TopBar::create() {
    speedsSince = 0;
    screen.hear([this](const PlayerChanged&) { drawMoney(); });
    screen.on("pnl_infoX", [this] { showSpeeds(); });
    drawMoney();
    drawTime();
}

void TopBar::eachSecond() {
    drawTime();
    if (now() >= speedsSince + speedsShown) screen.ui["pnl_speeds"].hide();
}

void TopBar::drawMoney() {
    const auto& user = the<UserData>();
    const auto coin = std::to_string(std::max<int64_t>(user.uinfo.coin, 0));
    screen.ui.label("lb_tongqian").setText(user.isLYC() ? "9999999+" : coin);  // there it never ends
    screen.ui.label("lb_liangcao").setText(std::to_string(std::max<int64_t>(user.uinfo.food, 0)));
}

void TopBar::drawTime() {
    const auto& user = the<UserData>();
    const auto time = user.isLYC() ? luoyangTime : roomTime;
    screen.ui.label("Text_year").setText(time(user.roomInfo, now()));
}

void TopBar::showSpeeds() {
    screen.ui["pnl_speeds"].show();
    if (now() < speedsSince + speedsShown) return;
    speedsSince = now();
    screen.ask({"Role@getSpeed"}, [this](const Json& reply) {
        const auto speeds = from<Speeds>(reply);
        screen.ui.label("lb_speed_tongqian").setText(TEXT("+{1}/小時", speeds.coinSpeed));
        screen.ui.label("lb_speed_liangcao").setText(TEXT("+{1}/小時", speeds.foodSpeed));
    });
}
