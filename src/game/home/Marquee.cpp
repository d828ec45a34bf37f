#include "Marquee.h"

#include <algorithm>

#include "MainView.h"
#include "core/listeners.h"
#include "game/scene/wishes.h"

void Marquee::create(const Ui& all) {
    ui = all;
    news.clear();
    screen.hear([this](const Broadcast& more) {
        news.push_back(more);
        if (news.size() == 1) showNext();
    });
    addClickEventListener(ui["pnl_news"], [this] {
        if (!news.empty() && news.front().cid) tell(CentreOn{news.front().cid});
    });
}

void Marquee::showNext() {
    constexpr float speed = 90;  // a second
    auto& strip = ui["pnl_news"];
    strip.setVisible(!news.empty());
    if (news.empty()) return;
    auto line = news.front().text;
    std::ranges::replace(line, '\n', ' ');
    auto& text = ui.label("Text_news");
    text.setText(line);
    const float way = strip.width() + text.drawnSize().width;
    text.setX(strip.width());
    text.run(act::sequence(act::moveBy(way / speed, {-way, 0}), act::call([this] {
                               news.pop_front();
                               showNext();
                           })));
}
