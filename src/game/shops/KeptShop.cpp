#include "KeptShop.h"

#include "DlgCharge.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fitWidth.h"
#include "game/scene/rewards.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"

void KeptShop::loadLayout() {
    Dlg::loadLayout();
    on("btn_buyUg", [this] { buySilver(); });
    on("btn_buyYuanbao", [this] { DlgCharge::openFor(*this); });
}

void KeptShop::onClose() {
    liking.reset();
    Dlg::onClose();
}

void KeptShop::draw() {
    constexpr float room = 96;  // up to the button for more
    const auto write = [this](const char* label, int64_t amount) {
        ui.label(label).setText(std::to_string(amount));
        fitWidth(ui.label(label), room);
    };
    write("Text_yinliang", the<RoleState>().uinfo.ug);
    write("Text_yuanbao", the<RoleState>().uinfo.money);
}

void KeptShop::buySilver() const {
    using prices::silverPack, prices::silverInPack;
    const auto buy = [this] {
        claim({"EquipShop@buyUg"}, [](const Json&) {
            addItemArry({{.itemid = Item::money, .amount = -silverPack}, {.itemid = Item::ug, .amount = silverInPack}});
        });
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("商店"), .text = TEXT("確定花費{1}元寶購買{2}銀兩", silverPack, silverInPack), .yes = buy});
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

// The bar moves visibly. If the liking has become less, it starts from 0.
void KeptShop::drawLiking(LoadingBar& bar, float percent) {
    constexpr float seconds = .8f;
    const auto before = std::exchange(liking, percent);
    if (before == percent) return;
    bar.stopActions();
    if (!before) return bar.setPercent(percent);
    const float from = percent < *before ? 0 : bar.percent();
    bar.run(act::ease(act::sineOut, act::follow(seconds, [&bar, from, percent](float way) {
                          bar.setPercent(from + (percent - from) * way);
                      })));
}
