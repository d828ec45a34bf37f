#include "DlgActivity16.h"

#include "ActivityBase.h"
#include "core/Scheduler.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/numbered.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/platform/news.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/scene/unfold.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/events.h"

namespace {
std::string wayTo(size_t kind, const std::string& prop) {
    if (kind == 1) return TEXT("{1}:每擊殺10,000預備役可以獲得一個。", prop);
    if (kind == 2) return TEXT("{1}:每消滅一個勢力可以獲得一個。", prop);
    return TEXT("{1}:每次統一獲得一個;每儲值500元寶獲得一個。", prop);
}

Festival& festival() { return the<Festival>(); }
const CfgActivityUsual* festivalRow() { return the<ConfigData>().data.cfg_activity_usual.find(festival().aid); }
bool canTrade() { return festivalRow() && the<TimeUtils>().secondsUntil(festival().fts); }
}  // namespace

void DlgActivity16::open(const Screen& view) {
    view.ask({"Award@getActivityUsual"}, [](const Json& reply) {
        festival() = from<Festival>(reply);
        if (canTrade()) return the<SceneMain>().showDialogNow<DlgActivity16>();
        showTextTip(TEXT("活動已結束"));
        tell(FestivalOver{});
    });
}

void DlgActivity16::onCreate() {
    unfold(ui, "btn_tip", "img_tip");
    hear([this](const NewDay&) { refresh(); });
    hear([this](const PurchaseCredited&) { refresh(); });  // it brings props
    scheduleNode(
        ui["lb_state"], [this] { drawState(); }, 1);
}

void DlgActivity16::onShow() {
    ui["img_tip"].hide();
    drawFestival(*festivalRow());
    ui.scroll("scv_list").jumpToTop();
}

void DlgActivity16::draw() {
    if (!canTrade()) {
        onClose();
        return void(tell(FestivalOver{}));
    }
    countDown(ui.label("lb_deadline"), festival().fts, [this] { draw(); });
    drawState();
    drawProps();
    drawTrades();
}

void DlgActivity16::refresh() {
    ask({"Award@getActivityUsual"}, [](const Json& reply) { festival() = from<Festival>(reply); });
}

// ---- The festival

void DlgActivity16::drawFestival(const CfgActivityUsual& row) {
    constexpr float widest = 350;
    props.clear();
    for (const int id : {row.prop1, row.prop2, row.prop3})
        if (const auto* prop = the<ConfigData>().data.cfg_activity_usual_prop.find(id)) props.push_back(*prop);
    ui.label("Text_name").setText(row.name);
    ui.image("img_festival").setPicture("resources/activity/" + row.img + ".png");
    auto& period = ui.label("lb_time");
    period.setText(TimeUtils::getTimeDateCHN2(festival().sts) + "-" + TimeUtils::getTimeDateCHN2(festival().ets));
    fitWidth(period, widest);
    for (const auto& [caption, value] : {std::pair("Text_1", "lb_time"), {"Text_4", "lb_deadline"}})
        UICommon::setUIsleftPos2({&ui[caption], &ui[value]});
    auto& about = ui.scroll("scv_desc");
    about.removeChildren();
    UICommon::addrteToScv(about, {{row.des, 22, palette("ink")}});
}

void DlgActivity16::drawState() {
    constexpr Color red{164, 32, 24};
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const bool isOn = festival().sts <= now && now <= festival().ets;
    auto& state = ui.label("lb_state");
    state.setText(now < festival().sts ? TEXT("(未開啟)") : isOn ? TEXT("(進行中)") : TEXT("(已結束)"));
    state.setTextColor(isOn ? palette("fern") : red);
    UICommon::setUIsleftPos2({&ui["Text_name"], &state}, 10);
}

void DlgActivity16::drawProps() {
    for (size_t kind = 1; kind <= props.size(); ++kind) {
        const auto& prop = props[kind - 1];
        auto& picture = ui.image(numbered("img_prop", kind));
        picture.setPicture("resources/activity/" + prop.img + ".png");
        ui.label(numbered("lb_prop", kind)).setText(TEXT("x{1}", festival().props(int(kind))));
        ui.label(numbered("lb_way", kind)).setText(TEXT("{1}、{2}", kind, wayTo(kind, prop.pname)));
        addClickEventListener(picture, [&picture, kind, name = prop.pname] {
            the<SceneMain>().showDialog<DlgItemTip>(picture, name, wayTo(kind, name));
        });
    }
}

// ---- Trades

void DlgActivity16::drawTrades() {
    std::vector<CfgActivityUsualAward> trades;
    for (const auto& [id, row] : the<ConfigData>().data.cfg_activity_usual_award) trades.push_back(row);
    const auto count = int(trades.size());
    fillList(ui.scroll("scv_list"), "DlgActivity16Item1.csb", count,
             [this, trades](const Ui& row, int index) { drawTrade(row, trades[size_t(index)]); });
}

void DlgActivity16::drawTrade(const Ui& row, const CfgActivityUsualAward& trade) {
    constexpr int everyDay = 1;
    const int made = festival().trades(trade.id);
    row["Text_reset"].setVisible(trade.reset == everyDay);
    row.label("lb_num").setText(std::to_string(made) + "/" + std::to_string(trade.limit));
    drawAward(row.image("img_item"), row.label("Text_count"), trade.award);
    drawPrice(row, trade);
    row.button("btn_get").setEnabled(made < trade.limit);
    row.on("btn_get", [this, trade] { exchange(trade); });
}

void DlgActivity16::drawPrice(const Ui& row, const CfgActivityUsualAward& trade) {
    constexpr float first = 162, apart = 80;
    constexpr Color enough = palette("linen"), lacking = palette("coral");
    float x = first;
    for (size_t kind = 1; kind <= props.size(); ++kind) {
        const int price = kind <= trade.sum.size() ? trade.sum[kind - 1] : 0;
        auto& picture = row.image(numbered("img_prop", kind));
        picture.setVisible(price > 0);
        if (price <= 0) continue;
        picture.setPicture("resources/activity/" + props[kind - 1].img + ".png");
        picture.setX(x);
        auto& sum = row.label(numbered("lb_sum", kind));
        sum.setText(std::to_string(price));
        sum.setTextColor(festival().props(int(kind)) < price ? lacking : enough);
        x += apart;
    }
}

void DlgActivity16::exchange(const CfgActivityUsualAward& trade) {
    const auto take = [trade](const Json& reward) {
        for (size_t kind = 1; kind <= trade.sum.size(); ++kind) festival().props(int(kind)) -= trade.sum[kind - 1];
        ++festival().trades(trade.id);
        receive({from<RewardRecord>(reward)});
        showTextTip(TEXT("兌換成功"));
    };
    claim({"Award@exchangeUsualAward", trade.id}, take);
}
