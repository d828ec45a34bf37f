#include "ActivityBase.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/numbered.h"
#include "core/palette.h"
#include "core/tell.h"
#include "game/reports/DlgWeekReport.h"
#include "game/scene/rewards.h"
#include "game/scene/unfold.h"
#include "game/store/Activities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/activeness.h"

namespace {
// Tasks earn points, and points earn rewards.
struct DlgActivity23 : ActivityBase {
    DlgActivity23() : ActivityBase("DlgActivity23.csb") {}
    void onCreate() override;
    void draw() override;
    void thank(const Rewards& rewards) const override { addItemArry(rewards); }

    void buildList();
    void drawMarks();
    void drawPoints();
    void drawTask(const Ui& row, const activeness::FixedTask& task);
    void drawPlace(const Ui& place, const ActiveTask* task);

    void reward(int task);
    void drawNewTask();
    void askToGiveUp(int task);
    Ui places[activeness::places];  // for tasks that are drawn
    std::vector<Ui> rows;           // of everybody's
};
const ActivityPage<DlgActivity23> page(ActivityId::activeness);

const Tables& tables() { return the<ConfigData>().data; }

void DlgActivity23::onCreate() {
    unfold(ui, "btn_help", "img_tip");
    on("btn_report", [this] { DlgWeekReport::open(*this); });
    for (const auto& [id, tier] : tables().cfg_activity_active_point)
        Ui(ui[numbered("item_", id)]).on("back", [this, id = id] { fetch(tiers().at(size_t(id - 1))); });
    buildList();
}

// The drawn tasks, and below them everybody's.
void DlgActivity23::buildList() {
    auto& list = ui.scroll("scv_list");
    const auto drawn = loadItem("DlgActivity23Item.csb"), fixed = loadItem("DlgActivity23Item2.csb");
    const auto count = activeness::fixedTasks({}, tables()).size();
    float y = drawn->height() + float(count) * fixed->height();
    list.setInner({list.width(), y});
    const auto add = [&](const Widget& pattern) -> Widget& {
        y -= pattern.height();
        auto& row = list.add(cloneOf(pattern));
        row.setPosition({(list.width() - pattern.width()) / 2, y});
        return row;
    };
    auto& block = add(*drawn);
    for (int i = 0; i < activeness::places; ++i) places[i] = Ui(*block.find(numbered("item_", i + 1)));
    rows.clear();
    while (rows.size() < count) rows.emplace_back(add(*fixed));
}

// ---- The page

void DlgActivity23::draw() {
    const auto& own = activity->activite;
    drawMarks();
    drawPoints();
    const auto open = activeness::openTasks(own);
    ui["pnl_over"].setVisible(own.isFull());
    for (size_t i = 0; i < std::size(places); ++i) drawPlace(places[i], i < open.size() ? &open[i] : nullptr);
    const auto fixed = activeness::fixedTasks(own, tables());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]["back"].setVisible(i % 2 == 0);
        drawTask(rows[i], fixed[i]);
    }
}

// What became of the tasks that were drawn.
void DlgActivity23::drawMarks() {
    constexpr int marks = 7;
    enum { none = 2, rewarded, givenUp, open };
    const auto drawn = activeness::tasksDrawn(activity->activite);
    for (size_t i = 0; i < marks; ++i) {
        const auto* task = i < drawn.size() ? &drawn[i] : nullptr;
        const int look = !task ? none : task->quitTs ? givenUp : task->rts ? rewarded : open;
        ui.image(numbered("img_week", int(i) + 1)).setPicture(numbered("resources/activity/icon_20_0", look) + ".png");
    }
}

void DlgActivity23::drawPoints() {
    const int points = activity->activite.point.point;
    ui.label("lb_pro").setText(std::to_string(points));
    ui.bar("LoadingBar").setPercent(std::min(100.f, 100.f * float(points) / Activeness::mostPoints));
    for (const auto& tier : tiers()) {
        const Ui post(ui[numbered("item_", tier.key)]);
        const bool isReady = tier.state == Tier::ready;
        post.label("lb_num").setText(std::to_string(tier.need));
        drawAward(post.image("img_item"), post.label("lb_amout"), tier.awards.front());
        post["img_item"].setTouchable(!isReady);
        post.image("back").setPicture(isReady ? "resources/activity/icon_16_01.png" : "resources/icons/icon_072.png");
        post["back"].setTouchable(isReady);
        post["img_flg"].setVisible(tier.state == Tier::fetched);
    }
}

// What it is, how far it is, and what it brings.
void describe(const Ui& place, const CfgActivityActive& task, const ActiveTask& state, const char* description) {
    const auto need = std::to_string(task.need);
    place.label("lb_head").setText(task.name);
    place.label(description).setText(fill(task.des, {need}));
    place.label("lb_have").setText("(" + std::to_string(state.amount) + "/" + need + ")");
    place.label("lb_have").setTextColor(state.amount >= task.need || state.cts ? palette("green") : palette("linen"));
    place.label("lb_score").setText("+" + std::to_string(task.point));
    place.button("btn_get").setEnabled(state.isReady());
}

void DlgActivity23::drawTask(const Ui& row, const activeness::FixedTask& entry) {
    const auto& [task, state] = entry;
    describe(row, *task, state, "lb_tips");
    UICommon::setUIsleftPos2({&row["lb_head"], &row["lb_tips"], &row["lb_have"]}, 10);
    row["lb_state"].setVisible(state.rts > 0);
    row["btn_get"].setVisible(!state.rts);
    row.on("btn_get", [this, id = task->id] { reward(id); });
}

void DlgActivity23::drawPlace(const Ui& place, const ActiveTask* own) {
    const auto* task = own ? tables().cfg_activity_active.find(own->tid) : nullptr;
    const bool isFull = activity->activite.isFull();
    place["img_back"].setVisible(!isFull);
    place["btn_add"].setVisible(!task && !isFull);
    place["pnl_info"].setVisible(task && !isFull);
    place.on("btn_add", [this] { drawNewTask(); });
    if (!task) return;
    describe(place, *task, *own, "lb_tip");
    place.on("btn_get", [this, id = task->id] { reward(id); });
    place.on("btn_cancel", [this, id = task->id] { askToGiveUp(id); });
}

// ---- What the player does

// Applies to the store what the server has just confirmed.
template <class Change>
auto changing(Change change) {
    return [change](const Json& reply) {
        the<Activities>().change(ActivityId::activeness, [&](Activity& own) { change(own.activite, reply); });
    };
}

void DlgActivity23::reward(int task) {
    claim({"Award@getActivityActiveAward", task},
          changing([task](Activeness& own, const Json&) { activeness::setRewarded(own, task, tables(), now()); }));
}

void DlgActivity23::drawNewTask() {
    claim({"Award@getActivityActRandom"},
          changing([](Activeness& own, const Json& task) { own.rand.push_back(from<ActiveTask>(task)); }));
}

void DlgActivity23::askToGiveUp(int task) {
    const auto giveUp = [this, task] {
        claim({"Award@giveUpActivityActRandom", task},
              changing([task](Activeness& own, const Json&) { activeness::giveUp(own, task, now()); }));
    };
    tell(Question{.title = TEXT("隨機任務"), .text = TEXT("真的要放棄該個任務？"), .yes = whileShown(giveUp)});
}
}  // namespace
