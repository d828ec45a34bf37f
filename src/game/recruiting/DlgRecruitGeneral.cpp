#include "DlgRecruitGeneral.h"

#include "DlgCardDeal.h"
#include "DlgChangeForce.h"
#include "DlgRecruitRecord.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "engine/DigitLabel.h"
#include "game/codex/DlgListGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/generals.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "game/store/recruits.h"

namespace {
const CfgRecruit& priceInGold() {
    static const CfgRecruit unknown;
    const auto* row = the<ConfigData>().data.cfg_recruit.find(Recruiting::withGold);
    return row ? *row : unknown;
}

RecruitInfo& info() { return the<RecruitInfo>(); }
bool isFree() { return the<TimeUtils>().secondsUntil(info().freeTime) == 0; }
}  // namespace

void DlgRecruitGeneral::open(const Screen& screen) {
    screen.ask({"General@getRecruit"}, [](const Json& known) {
        info() = from<RecruitInfo>(known);
        the<SceneMain>().showDialogNow<DlgRecruitGeneral>();
        tell(StepDone{});
    });
}

void DlgRecruitGeneral::onCreate() {
    on("btn_common", [this] { press(Button::common); });
    on("btn_common_five", [this] { press(Button::commonFive); });
    on("btn_once", [this] { press(Button::once); });
    on("btn_ten", [this] { press(Button::ten); });
    on("btn_recruitRecord", [this] { showLog(); });
    on("btn_great", [this] {
        onClose();
        the<SceneMain>().showDialog<DlgListGeneral>();
    });
    on("btn_changeForce", [this] { chooseForce(); });
    on("btn_close", [this] {
        onClose();
        tell(StepDone{});
    });
    hear([this](const CardsDealt&) {
        if (std::exchange(nearer, false)) floatUntilSure();
    });

    for (const auto& [kind, price] : the<ConfigData>().data.cfg_recruit) {
        if (kind == Recruiting::free) continue;
        ui.label("Text_one" + std::to_string(kind)).setText(std::to_string(price.cost));
        ui.label("Text_five" + std::to_string(kind)).setText(std::to_string(price.five));
    }
}

// ---- What one sees

void DlgRecruitGeneral::draw() {
    ui.label("Text_itemnum").setText(std::to_string(the<Bag>().getItemById(Item::recruitOrder).amount));
    ui.label("Text_hasnum").setText(std::to_string(the<Bag>().getItemById(Item::soul).amount));
    ui.label("Text_money").setText(std::to_string(the<RoleState>().uinfo.money));
    drawForce();
    drawFree();
    if (!nearer && !ui["img_num"].acting()) drawUntilSure();
}

// The chosen faction, with its first orange generals as examples.
void DlgRecruitGeneral::drawForce() {
    constexpr int forces = 1006, orange = 4, places = 3;
    const int force = info().force;
    const Ui button(ui["btn_changeForce"]);  // the examples have a faction too
    button["img_force"].setVisible(Recruiting::isFaction(force));
    if (Recruiting::isFaction(force))
        button.image("img_force").setPicture("icon_" + std::to_string(forces + force) + ".png");
    int place = 0;
    for (const auto& [gid, row] : the<ConfigData>().data.cfg_general)
        if (row.force == force && row.quality == orange && place < places) {
            const Ui card(ui["pnl_example" + std::to_string(++place)]);
            drawGeneral(card, {.gid = gid});
            card["Text_Lv"].hide();
        }
}

void DlgRecruitGeneral::drawFree() {
    constexpr int forGold = 1067, forNothing = 1068;
    const bool free = isFree();
    setButtonPicture(ui.button("btn_once"), free ? forNothing : forGold);
    ui.label("Text_one" + std::to_string(Recruiting::withGold)).setText(std::to_string(free ? 0 : priceInGold().cost));
    ui.label("Text_freeTimeTip").setText(free ? TEXT("免費") : TEXT("後免費"));
    auto& time = ui.label("Text_freeTime");
    if (!free) return countDown(time, info().freeTime, [this] { drawFree(); });
    time.stopActions();
    time.setText(TEXT("本次"));
}

void DlgRecruitGeneral::drawUntilSure() {
    const int left = Recruiting::untilSure(info().moneyTs);
    ui.image("img_num").setPicture(left == 1 ? "resources/panel/border_1027_1.png"
                                             : "resources/panel/border_1027_2.png");
    auto& number = ui.get<DigitLabel>("Atlas_num");
    number.setVisible(left > 1);
    number.setDigits(std::to_string(left));
}

// The old count floats away and the new one comes down in its place.
void DlgRecruitGeneral::floatUntilSure() {
    constexpr float up = .6f, down = .5f, height = 30;
    for (const auto* name : {"img_num", "Atlas_num"}) {
        auto& widget = ui[name];
        if (widget.acting()) return drawUntilSure();
        widget.run(act::sequence(act::together(act::fadeOut(up), act::moveBy(up, {0, height})),
                                 act::call([this] { drawUntilSure(); }),
                                 act::together(act::fadeIn(down), act::moveBy(down, {0, -height}))));
    }
}

// ---- Recruiting

// The tutorial leads through the first recruits. A player who has left it catches up on them first.
void DlgRecruitGeneral::press(Button button) {
    const auto generals = the<Generals>().generalsInfo.size();
    if ((generals == 3 || generals == 4) && button != Button::common) {
        showTextTip(TEXT("新手引導中斷，當前進行招募令招募"));
        button = Button::common;
    }
    if (generals == 5 && button != Button::once) {
        showTextTip(TEXT("新手引導中斷，當前進行免費重金招募"));
        button = Button::once;
    }
    switch (button) {
        case Button::common:
            return recruit(Recruiting::withOrders, 1);
        case Button::commonFive:
            return recruit(Recruiting::withOrders, 5);
        case Button::once:
            return recruitOnce();
        case Button::ten:
            return recruitFive();
    }
}

namespace {
void askForGold(int price, int count, Act yes) {
    the<SceneMain>().showQuestion(
        {.title = TEXT("重金招募"), .text = TEXT("確定消耗{1}元寶招募{2}次", price, count), .yes = std::move(yes)});
}
}  // namespace

// The recruit may become free while the player is being asked.
void DlgRecruitGeneral::recruitOnce() {
    const auto go = [this] { recruit(isFree() ? Recruiting::free : Recruiting::withGold, 1); };
    isFree() || the<RoleState>().in_guide ? go() : askForGold(priceInGold().cost, 1, whileShown(go));
}

void DlgRecruitGeneral::recruitFive() {
    askForGold(priceInGold().five, 5, whileShown([this] { recruit(Recruiting::withGold, 5); }));
}

void DlgRecruitGeneral::recruit(int kind, int count) {
    claim({"General@recruit", kind, count, info().force},
          {.counted = [this, kind](const Json& reply) { take(kind, reply); }, .refused = [this] { lookAgain(); }});
    const bool taught = kind == Recruiting::withOrders || count == 1;
    if (taught) tell(StepDone{});
}

// A recruit may have counted though its answer was lost.
void DlgRecruitGeneral::lookAgain() {
    ask({"General@getRecruit"}, [](const Json& known) { info() = from<RecruitInfo>(known); });
}

// All of it counts at once; the cards only show it.
void DlgRecruitGeneral::take(int kind, const Json& reply) {
    const auto recruited = from<Recruits>(reply);
    if (recruited.generals.empty()) return showTextTip(TEXT("招募武將資料庫出錯"));
    the<Musicplay>().playEffect("commonRecruit");

    const auto rewards = takeRecruits(recruited);
    if (kind == Recruiting::free) {
        info().freeTime = the<TimeUtils>().getUnixTimeStamp() + Recruiting::freeEvery(the<RoleState>().uinfo.office);
        tell(FreeAgain{FreeAgain::recruit, info().freeTime});
    }
    if (kind != Recruiting::withOrders) {
        info().moneyTs += int(recruited.generals.size());
        nearer = true;
    }
    addItemArry(rewards);
}

// ---- Where one goes from here

void DlgRecruitGeneral::showLog() {
    ask({"General@viewLog"}, [this](const Json& log) {
        onClose();
        the<SceneMain>().showDialog<DlgRecruitRecord>(from<std::vector<RecruitLogEntry>>(log));
    });
}

void DlgRecruitGeneral::chooseForce() {
    ask({"Award@getLoginDay"}, [](const Json& days) {
        if (days.is_number()) the<Login>().loginDay = int(toint(days));
        the<SceneMain>().showDialog<DlgChangeForce>(info().force);
    });
}
