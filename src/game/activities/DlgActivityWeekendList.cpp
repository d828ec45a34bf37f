#include "DlgActivityWeekendList.h"

#include "core/UICommon.h"
#include "core/pictures.h"
#include "weekendRules.h"

void DlgActivityWeekendList::onCreate() {
    on("btn_emperor", [this] { choose(GameMode::WGEMPEROR); });
    on("btn_atkLy", [this] { choose(GameMode::LYC); });
    on("btn_playWay", [this] { showPage(false); });
    on("btn_award", [this] { showPage(true); });
}

void DlgActivityWeekendList::choose(int game) {
    constexpr int chosen = 1072, other = 1073;
    mode = game;
    setButtonPicture(ui.button("btn_emperor"), mode == GameMode::WGEMPEROR ? chosen : other);
    setButtonPicture(ui.button("btn_atkLy"), mode == GameMode::LYC ? chosen : other);
    UICommon::addrteToScv(ui.scroll("scv_playWay"), weekendRules(mode));
    ui.scroll("scv_playWay").jumpToTop();
    drawRewards();
    showPage(false);
}

void DlgActivityWeekendList::showPage(bool rewards) {
    ui["scv_playWay"].setVisible(!rewards);
    ui["scv_award"].setVisible(rewards);
    const auto set = [this](const char* tab, const std::string& number) {
        const auto name = "btn_26_0" + number;
        ui.button(tab).setPictures("resources/activity/" + name + ".png", "resources/btns/" + name + "_1.png");
    };
    set("btn_playWay", rewards ? "1" : "2");
    set("btn_award", rewards ? "4" : "3");
}

// Words and tables below each other.
void DlgActivityWeekendList::drawRewards() {
    constexpr float space = 30;
    auto& list = ui.scroll("scv_award");
    for (const auto& text : std::exchange(words, {})) text->remove();
    const auto write = [&](const RteList& runs) -> Widget* {
        words.push_back(UICommon::createRichtextSize(runs, list.width()));
        list.add(words.back());
        return words.back().get();
    };
    const bool luoyang = mode == GameMode::LYC;
    std::vector<Widget*> pieces = {write(weekendRewards(mode))};
    if (luoyang)
        pieces.push_back(&ui["pnl_integral_ly"]);
    else
        pieces.insert(pieces.end(), {&ui["pnl_integral"], write(weekendLimits()), &ui["pnl_limit"]});
    for (const auto* table : {"pnl_integral", "pnl_limit"}) ui[table].setVisible(!luoyang);
    ui["pnl_integral_ly"].setVisible(luoyang);

    float height = -space;
    for (const auto* piece : pieces) height += piece->height() + space;
    list.setInner({list.width(), height});
    float top = list.inner().height;
    for (auto* piece : pieces) {
        piece->setPosition({0, top - (1 - piece->anchor().y) * piece->height()});
        top -= piece->height() + space;
    }
    list.jumpToTop();
}
