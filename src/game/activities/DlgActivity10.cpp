#include "DlgActivity10.h"

#include <algorithm>

#include "core/toast.h"
#include "game/codex/DlgInfoGeneralList.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fitWidth.h"
#include "game/scene/rewards.h"
#include "game/scene/unfold.h"
#include "game/shops/DlgCharge.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/prices.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/records/events.h"
#include "game/store/records/itemClass.h"
#include "game/store/recruits.h"

namespace {
LimitedRecruit& event() { return the<LimitedRecruit>(); }
Favour favour() { return event().info.value_or(Favour()); }

int priceOfRecruit() {
    const auto* row = the<ConfigData>().data.cfg_recruit.find(Recruiting::withGold);
    return row ? row->cost : 0;
}

void takeEvent(const Json& reply) { event() = from<LimitedRecruit>(reply); }
}  // namespace

void DlgActivity10::open(const Screen& view) {
    view.ask({"Award@getActivityGeneral"}, [&view](const Json& reply) {
        takeEvent(reply);
        if (!event().info) return showTextTip(TEXT("限時招募武將活動暫未開啟"));
        view.ask({"General@getRecruit"}, [](const Json& hall) {
            the<SceneMain>().showDialogNow<DlgActivity10>(int(toint(hall.value("force", Json()))));
        });
    });
}

void DlgActivity10::onCreate() {
    ui.label("lb_get").setText(TEXT("招募一次，{1}元寶", priceOfRecruit()));
    ui.label("lb_refresh").setText(TEXT("換一位，{1}元寶", prices::otherGeneral));
    on("btn_get", [this] { askToRecruit(); });
    on("btn_refresh", [this] { askForAnother(); });
    on("img_general", [] { the<SceneMain>().showDialog<DlgInfoGeneralList>(favour().gid); });
    on("btn_buyYuanbao", [this] { DlgCharge::openFor(*this); });
    unfold(ui, "btn_tip", "img_tip");
}

void DlgActivity10::onShow(int from) {
    force = from;
    ui["img_tip"].hide();
}

void DlgActivity10::draw() {
    constexpr float widest = 260;
    const auto [gid, loyalty] = favour();
    const auto* general = the<ConfigData>().data.cfg_general.find(gid);
    countDown(ui.label("lb_time"), event().ets);
    ui.label("Text_yuanbao").setText(std::to_string(the<RoleState>().uinfo.money));
    for (const auto* name : {"img_sign", "btn_get", "lb_loyalty", "img_general", "btn_refresh", "lb_get", "lb_refresh"})
        ui[name].setVisible(general);
    ui.label("lb_loyalty").setText(TEXT("好感度：{1}", std::min(loyalty, Favour::most)));
    ui["img_feast"].setVisible(!general);
    ui.label("lb_hint").setText(general ? TEXT("好感度越高，越容易招募成功") : TEXT("四方名將盡歸麾下，設宴同慶！"));
    ui.label("lb_name").setText(general ? general->name : TEXT("恭喜已全部招降"));
    fitWidth(ui.label("lb_name"), widest);
    ui.image("img_general").setPicture(general ? "general/" + general->card + ".png" : "");
}

void DlgActivity10::askToRecruit() {
    the<SceneMain>().showQuestion({.title = TEXT("重金招募"),
                                   .text = TEXT("確定消耗{1}元寶招募1次", priceOfRecruit()),
                                   .yes = whileShown([this] { recruit(); })});
}

// The recruited general is no longer on offer. If the answer doesn't name the next one, the server is asked.
void DlgActivity10::recruit() {
    constexpr int thisEvent = 1;
    const auto take = [](const Json& reply) {
        if (const auto next = reply.value("activity", Json()); next.is_object()) event().info = from<Favour>(next);
        addItemArry(takeRecruits(from<Recruits>(reply)));
    };
    const auto look = [this](const Json& reply) {
        if (!reply.value("activity", Json()).is_object()) ask({"Award@getActivityGeneral"}, takeEvent);
    };
    claim({"General@recruit", Recruiting::withGold, 1, force, thisEvent}, {.counted = take, .shown = look});
}

void DlgActivity10::askForAnother() {
    const auto take = [](const Json& reply) {
        event().info = from<Favour>(reply);
        addItem(Item::money, -prices::otherGeneral);
        showTextTip(TEXT("刷新武將成功"));
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("刷新武將"),
         .text = TEXT("刷新消耗{1}元寶並將好感度重置為0，是否確認刷新？", prices::otherGeneral),
         .yes = whileShown([this, take] { claim({"Award@refreshActivityGeneral"}, take); })});
}
