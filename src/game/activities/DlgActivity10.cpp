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
#include "game/store/ConfigData.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/news.h"
#include "game/store/recruits.h"

void DlgActivity10::open(const Screen& view) {
    view.ask({"Award@getActivityGeneral"}, [&view](const Json& reply) {
        const auto event = from<LimitedRecruit>(reply);
        if (!event.info) return showTextTip(TEXT("限時招募武將活動暫未開啟"));
        view.ask({"General@getRecruit"}, [event](const Json& hall) {
            the<SceneMain>().showDialog<DlgActivity10>(event, int(toint(hall.value("force", Json()))));
        });
    });
}

void DlgActivity10::onCreate() {
    if (!build("DlgActivity10.csb")) return;
    on("btn_get", [this] { recruit(); });
    on("btn_refresh", [this] { refresh(); });
    on("img_general", [this] { the<SceneMain>().showDialog<DlgInfoGeneralList>(favour.gid); });
    on("btn_buyYuanbao", [this] { DlgCharge::openFor(*this); });
    unfold(ui, "btn_tip", "img_tip");
    hear([this](const PlayerChanged&) { drawPurse(); });
}

void DlgActivity10::onShow(const LimitedRecruit& event, int from) {
    favour = event.info.value_or(Favour());
    force = from;
    ui["img_tip"].hide();
    countDown(ui.label("lb_time"), event.ets);
    drawPurse();
    draw();
}

void DlgActivity10::drawPurse() { ui.label("Text_yuanbao").setText(std::to_string(the<RoleState>().uinfo.money)); }

void DlgActivity10::draw() {
    constexpr float widest = 260;
    const auto* general = the<ConfigData>().data.cfg_general.find(favour.gid);
    for (const auto* name : {"img_sign", "btn_get", "lb_loyalty", "img_general", "btn_refresh", "lb_get", "lb_refresh"})
        ui[name].setVisible(general);
    ui.label("lb_loyalty").setText(TEXT("好感度：{1}", std::min(favour.loyalty, Favour::most)));
    ui["img_feast"].setVisible(!general);
    ui.label("lb_hint").setText(general ? TEXT("好感度越高，越容易招募成功") : TEXT("四方名將盡歸麾下，設宴同慶！"));
    ui.label("lb_name").setText(general ? general->name : TEXT("恭喜已全部招降"));
    fitWidth(ui.label("lb_name"), widest);
    ui.image("img_general").setPicture(general ? "general/" + general->card + ".png" : "");
}

void DlgActivity10::recruit() {
    constexpr int thisEvent = 1;
    const auto take = [](const Json& reply) { addItemArry(takeRecruits(from<Recruits>(reply))); };
    const auto show = [this](const Json& reply) {
        if (const auto now = reply.value("activity", Json()); now.is_object()) favour = from<Favour>(now);
        draw();
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("重金招募"),
         .text = TEXT("確定消耗200元寶招募1次"),
         .yes = whileShown([=, this] {
             claim({"General@recruit", Recruiting::withGold, 1, force, thisEvent}, take, show);
         })});
}

void DlgActivity10::refresh() {
    constexpr int price = 200;
    const auto pay = [](const Json&) {
        addItem(Item::money, -price);
        showTextTip(TEXT("刷新武將成功"));
    };
    const auto show = [this](const Json& reply) {
        favour = from<Favour>(reply);
        draw();
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("刷新武將"),
         .text = TEXT("刷新消耗200元寶並將好感度重置為0，是否確認刷新？"),
         .yes = whileShown([=, this] { claim({"Award@refreshActivityGeneral"}, pay, show); })});
}
