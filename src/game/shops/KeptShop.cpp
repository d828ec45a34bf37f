#include "KeptShop.h"

#include <random>

#include "DlgCharge.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fitWidth.h"
#include "game/scene/rewards.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"

bool KeptShop::buildShop(const std::string& file) {
    if (!build(file)) {
        drawPurse();
        return false;
    }
    on("btn_buyUg", [this] { buySilver(); });
    on("btn_buyYuanbao", [this] { DlgCharge::openFor(*this); });
    hear([this](const PlayerChanged&) { drawPurse(); });
    drawPurse();
    return true;
}

void KeptShop::drawPurse() const {
    constexpr float room = 96;  // up to the button for more
    const auto write = [this](const char* label, int64_t amount) {
        ui.label(label).setText(std::to_string(amount));
        fitWidth(ui.label(label), room);
    };
    write("Text_yinliang", the<RoleState>().uinfo.ug);
    write("Text_yuanbao", the<RoleState>().uinfo.money);
}

void KeptShop::buySilver() const {
    constexpr int gold = 100, silver = 50'000;
    const auto buy = [this] {
        claim({"EquipShop@buyUg"}, [](const Json&) {
            addItemArry({{.itemid = Item::money, .amount = -gold}, {.itemid = Item::ug, .amount = silver}});
        });
    };
    the<SceneMain>().showQuestion({.title = TEXT("商店"), .text = TEXT("確定花費100元寶購買50000銀兩"), .yes = buy});
}

// The bubble is as large as the words. They stay for a while, and the next ones take their place.
void KeptShop::say(const std::string& words, Color ink) const {
    constexpr float around = 40, staying = 3, fading = 2;
    auto& bubble = ui["pnl_boss"];
    auto& text = ui.label("Text_say");
    text.setText(words);
    text.setTextColor(ink);
    bubble.setSize({text.drawnSize().width + around, text.drawnSize().height + around});
    bubble.layOut();
    bubble.stopActions();
    bubble.setOpacity(255);
    bubble.show();
    bubble.run(act::sequence(act::delay(staying), act::fadeOut(fading), act::hide()));
}

void KeptShop::say(const Sayings& oneOf) const {
    static std::minstd_rand chance{std::random_device()()};
    say(TEXT(oneOf[chance() % oneOf.size()]));
}

void KeptShop::fillBar(LoadingBar& bar, float percent, bool slowly) {
    constexpr float seconds = .8f;
    const float before = bar.percent();
    bar.stopActions();
    if (!slowly) return bar.setPercent(percent);
    bar.run(act::ease(act::sineOut, act::follow(seconds, [&bar, before, percent](float way) {
                          bar.setPercent(before + (percent - before) * way);
                      })));
}
