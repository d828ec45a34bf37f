#include "StandingOrders.h"

#include "Buildings.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"

namespace {
constexpr int counts[] = {30, 50, 80};

std::string buttonOf(int count) { return "btn_" + std::to_string(count) + "times"; }

void light(Button& tick, bool on) { setButtonPicture(tick, tickBox(on)); }

// The server only says how many are left of the chosen count.
int chosen(int left) {
    for (const int count : counts)
        if (left <= count) return left > 0 ? count : 0;
    return counts[2];
}
}  // namespace

void StandingOrders::create() {
    for (const auto* widget : {"pnl_tuoguan", "btn_tuoguan"}) screen.on(widget, [this] { tapUpgrading(); });
    for (const auto* widget : {"pnl_bubing", "btn_bubing"}) screen.on(widget, [this] { tapReplenishing(); });
    for (const int count : counts) {
        const auto name = std::to_string(count) + "times";
        for (const auto* kind : {"btn_", "pnl_"}) screen.on(kind + name, [this, count] { tapCount(count); });
        screen.ui.label("Text_" + name).setText(TEXT("自動升級{1}次", count));
    }
}

int StandingOrders::upgradesLeft() const {
    const auto garrison = garrisonIn(cid);
    return garrison.auto_ == 1 ? std::max(garrison.autoNum, 0) : 0;
}

void StandingOrders::show(int shown) {
    cid = shown;
    screen.ui["pnl_tuoguanNum"].hide();
    draw();
}

void StandingOrders::draw() {
    constexpr int lastLesson = 14;
    const auto& user = the<RoleState>();
    const bool learns = user.in_guide || (user.uinfo.guideStep <= lastLesson && user.uinfo.office < offices::first);
    for (const auto* panel : {"pnl_tuoguan", "pnl_bubing"}) screen.ui[panel].setVisible(!learns);

    const int left = upgradesLeft();
    light(screen.ui.button("btn_tuoguan"), left);
    light(screen.ui.button("btn_bubing"), garrisonIn(cid).autoArmy == 1);
    for (const int count : counts) light(screen.ui.button(buttonOf(count)), count == chosen(left));
    auto& number = screen.ui.label("text_autoTipNum");
    number.setVisible(left);
    number.setText("(" + std::to_string(left) + ")");
    UICommon::setUIsleftPos2({&screen.ui["text_autoTip"], &number}, 8);
}

// ---- Upgrading by itself

void StandingOrders::tapUpgrading() {
    auto& choice = screen.ui["pnl_tuoguanNum"];
    if (const int left = upgradesLeft())
        upgrade(false, left);
    else if (choice.visible())
        return choice.hide();
    choice.show();
    keepCountsOpen();
}

void StandingOrders::tapCount(int count) {
    screen.ui["pnl_tuoguanNum"].hide();
    const bool isOn = count == chosen(upgradesLeft());
    upgrade(!isOn, isOn ? upgradesLeft() : count);
}

void StandingOrders::upgrade(bool on, int count) {
    screen.claim({"City@setAuto", cid, int(on), count}, [=, cid = cid](const Json& begun) {
        auto garrison = garrisonIn(cid);
        if (garrison.auto_ != int(on) || !garrison.autoNum) {  // most often the news of it comes first
            garrison.auto_ = on;
            garrison.autoNum = on ? count : 0;
            the<Cities>().updateGarrison(garrison);
        }
        for (auto building : from<std::vector<BuildingRecord>>(begun)) {
            building.cid = cid;
            the<Buildings>().update(building);
        }
    });
}

// The choice closes by itself after a while.
void StandingOrders::keepCountsOpen() {
    constexpr float seconds = 5;
    auto& choice = screen.ui["pnl_tuoguanNum"];
    choice.stopActions();
    choice.run(act::sequence(act::delay(seconds), act::hide()));
}

// ---- Filling up the troops

void StandingOrders::tapReplenishing() {
    if (the<RoleState>().uinfo.office < offices::first) return showTextTip(TEXT("官職達到亭長後開啟"));
    const int wanted = 1 - garrisonIn(cid).autoArmy;
    screen.claim({"City@setAutoArmy", cid, wanted}, [wanted, cid = cid](const Json&) {
        auto garrison = garrisonIn(cid);
        garrison.autoArmy = wanted;
        the<Cities>().updateGarrison(garrison);
    });
}
