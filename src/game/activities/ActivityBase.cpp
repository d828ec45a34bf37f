#include "ActivityBase.h"

#include <algorithm>

#include "DlgActivity.h"
#include "core/listeners.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/platform/taker.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fitWidth.h"
#include "game/scene/goods.h"
#include "game/shops/DlgCharge.h"

void ActivityBase::loadLayout() {
    Screen::loadLayout();
    view->setSize({765, 630});  // rows are laid out before it is shown
    view->layOut();
}

void ActivityBase::onShow() {
    draw();
    if (ui.has("scv_list")) ui.scroll("scv_list").jumpToTop();
}

std::vector<Tier> ActivityBase::tiers() const { return tiersOf(*activity, taker()); }

// ---- What it brings

void ActivityBase::fetch(const Tier& tier, const Json& call) {
    const auto take = [this, id = activity->id, tier](const Json& reply) {
        the<Activities>().change(id, [&](Activity& own) { setFetched(own, tier, now()); });
        thank(paid(tier, reply));
    };
    claim(call.is_null() ? Json{"Award@fetchActicityAward", activity->id, tier.key} : call, take);
}

// Some activities answer with a list, some with the one thing that they give.
Rewards ActivityBase::paid(const Tier&, const Json& reply) const {
    return reply.is_object() ? Rewards{from<RewardRecord>(reply)} : from<Rewards>(reply);
}

void ActivityBase::thank(const Rewards& rewards) const {
    receive(rewards);
    showTextTip(TEXT("領取成功"));
}

void drawAward(Widget& cell, const Award& award) {
    drawItem(cell, award.itemid, award.amount);
    Ui(cell).label("Text_count").setText(TEXT("x{1}", award.amount));
}

void drawAward(Image& picture, Label& amount, const Award& award) {
    picture.setPicture(itemPicture(award.itemid));
    amount.setText(TEXT("x{1}", award.amount));
    addClickEventListener(picture,
                          [&picture, id = award.itemid] { the<SceneMain>().showDialog<DlgItemTip>(picture, id); });
}

void drawFetchButton(Button& button, Tier::State state) {
    const std::string name = "resources/activity/btn_03_0";
    if (state == Tier::ready)
        button.setPictures(name + "1.png", name + "1_01.png");
    else
        button.setPictures(name + (state == Tier::fetched ? "2.png" : "3.png"));
    button.setTouchable(state == Tier::ready);
}

// ---- What pages have in common

void ActivityBase::startAtNext(int perLine) const {
    const auto all = tiers();
    auto next = std::ranges::find(all, Tier::ready, &Tier::state);
    if (next == all.end()) next = std::ranges::find(all, Tier::ahead, &Tier::state);
    const auto line = next == all.end() ? 0 : (next - all.begin()) / perLine, last = std::ssize(all) / perLine - 1;
    ui.scroll("scv_list").jumpTo(100.f * float(line) / float(std::max<int64_t>(last, 1)));
}

void ActivityBase::drawPeriod(const std::string& label) const {
    constexpr float edge = 36;
    auto& period = ui.label(label);
    period.setText(TimeUtils::getTimeDateCHN2(activity->sts) + "-" + TimeUtils::getTimeDateCHN2(activity->ets));
    fitWidth(period, view->width() - edge - view->fromScene(period.toScene({})).x);
}

void ActivityBase::drawTimeLeft(const std::string& label) const {
    countDown(ui.label(label), activity->ets, [] { the<DlgActivity>().onClose(); });
}

void ActivityBase::drawTimeLeft(const std::string& label, int64_t end) const {
    const auto over = [&time = ui.label(label)] { time.setText(TEXT("活動已結束")); };
    ui[label].stopActions();
    if (the<TimeUtils>().secondsUntil(end))
        countDown(ui.label(label), end, over);
    else
        over();
}

void ActivityBase::topUp() { DlgCharge::openFor(the<DlgActivity>()); }

// ---- One at a time

std::map<int, FindPage>& activityPages() {
    static std::map<int, FindPage> all;
    return all;
}

void clearPage(Panel& area) {
    while (!area.children().empty()) area.children().back()->detach();
}

bool showActivity(Panel& area, const Ref<Activity>& activity) {
    const auto found = activityPages().find(activity->id);
    if (found == activityPages().end()) return false;
    auto& page = found->second();
    page.activity = activity;
    if (page.view && page.view->parent() == &area) {
        page.draw();
        return true;
    }
    page.prepare();
    page.checkButtons();
    clearPage(area);
    area.add(page.view);
    page.view->setSize(area.size());
    page.view->layOut();
    if (page.ui.has("list_rules")) page.ui["list_rules"].parent()->hide();  // the player may have left them open
    page.onShow();
    return true;
}
