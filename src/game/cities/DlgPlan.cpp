#include "DlgPlan.h"

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/tactics.h"
#include "game/store/healing.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"

namespace {
std::vector<const CfgTactics*> knownTactics() {
    std::vector<const CfgTactics*> known;
    for (const auto& [id, tactic] : the<ConfigData>().data.cfg_tactics)
        if (id != ConfigTactics::MSHC || hasSurgeons()) known.push_back(&tactic);
    return known;
}
}  // namespace

void DlgPlan::open(const Screen& view) {
    view.ask({"Tactics@getTactics"}, [](const Json& workshop) {
        the<SceneMain>().showDialogNow<DlgPlan>(workshop);
        tell(StepDone{});
    });
}

static const Hears wished([](const MakeCards& wish) {
    constexpr int opensAt = 10;  // a step of the tutorial
    const auto& user = the<RoleState>();
    if (user.in_guide && user.uinfo.guideStep < opensAt) return showTextTip(TEXT("新手引導中,暫時無法研究"));
    DlgPlan::open(wish.from);
});

void DlgPlan::onCreate() {
    on("btn_cool", [this] { askToClear(); });
    on("btn_close", [this] {
        onClose();
        tell(StepDone{});
    });
    scheduleNode(
        ui["Text_Time"], [this] { draw(); }, 1);
}

void DlgPlan::onShow(const Json& workshop) {
    setBusy(toint(workshop.value("cd", Json())));
    ui.scroll("Scv_list").jumpToTop();
}

bool DlgPlan::takesWork() const { return the<TimeUtils>().secondsUntil(freeAgain) <= tactics::mostWaiting; }

void DlgPlan::setBusy(int64_t until) { freeAgain = the<TimeUtils>().secondsUntil(until) ? until : 0; }

void DlgPlan::draw() {
    const auto left = the<TimeUtils>().secondsUntil(freeAgain);
    ui.label("Text_Time").setText(TimeUtils::formatTime(double(left)));
    ui.label("Text_Time").setTextColor(takesWork() ? palette("linen") : palette("coral"));
    drawCards();
    if (left || !freeAgain) return;
    freeAgain = 0;
    showTextTip(TEXT("您的計策冷卻時間已消除"));
    tell(FreeAgain{FreeAgain::tactics, 0});
}

void DlgPlan::drawCards() {
    const auto tactics = knownTactics();
    fillList(ui.scroll("Scv_list"), "DlgPlanItem.csb", int(tactics.size()), [this, tactics](const Ui& item, int index) {
        const auto& tactic = *tactics[size_t(index)];
        item.label("Text_name").setText(tactic.name);
        item.label("Text_time").setText(TimeUtils::formatTime(tactic.time));
        item.label("Text_des").setText(tactic.des);
        drawItem(item["img_icon"], tactic.item, the<Bag>().getItemById(tactic.item).amount);
        item.button("btn_study").setEnabled(takesWork());
        item.on("btn_study", [this, id = tactic.id] { study(id); });
    });
}

void DlgPlan::study(int tactic) {
    const int card = the<ConfigData>().data.cfg_tactics.find(tactic)->item;
    const auto busyUntil = [](const Json& workshop) { return toint(workshop.value("cd", Json())); };
    const auto counted = [card, busyUntil](const Json& workshop) {
        the<Musicplay>().playEffect("studyPlan");
        addItem(card, 1);
        tell(FreeAgain{FreeAgain::tactics, busyUntil(workshop)});
        tell(StepDone{});
    };
    claim({"Tactics@product", tactic},
          {.counted = counted, .shown = [this, busyUntil](const Json& workshop) { setBusy(busyUntil(workshop)); }});
}

// ---- Work that waits no longer

void DlgPlan::askToClear() {
    const auto left = the<TimeUtils>().secondsUntil(freeAgain);
    if (!left) return showTextTip(TEXT("當前冷卻時間為0,不需要加速。"));
    the<SceneMain>().showQuestion({.title = TEXT("計策"),
                                   .text = TEXT("確定消耗{1}元寶,清除生產的冷卻時間", tactics::goldFor(left)),
                                   .yes = whileShown([this] { clearWork(); })});
}

void DlgPlan::clearWork() {
    if (!the<TimeUtils>().secondsUntil(freeAgain)) return;  // it has ended by itself
    const auto counted = [](const Json& price) {
        showTextTip(TEXT("您的計策冷卻時間已消除"));
        addItem(Item::money, -toint(price));
        tell(FreeAgain{FreeAgain::tactics, 0});
    };
    claim({"Tactics@clear"}, {.counted = counted, .shown = [this](const Json&) { setBusy(0); }});
}
