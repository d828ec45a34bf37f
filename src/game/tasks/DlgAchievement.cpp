#include "DlgAchievement.h"

#include <algorithm>

#include "core/palette.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/tabs.h"
#include "game/store/Story.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/story/DlgPlotGeneral.h"
#include "game/story/DlgPlotMemory.h"

namespace {
constexpr int plot = 4;
constexpr int milestones = 3;

// By page.
const std::vector<Tab> tabs = {{"btn_zhanGong", "sv_zhanGong", 1369, 1370},
                               {"btn_zili", "sv_zili", 1367, 1368},
                               {"btn_anecdote", "sv_anecdote", 1371, 1372},
                               {"btn_plot", "sv_plot", 1373, 1374}};
const Tab& tabOf(int page) { return tabs[size_t(page - 1)]; }

std::string listed(const std::vector<int>& numbers) {
    std::string all;
    for (const int number : numbers) all += (all.empty() ? "" : "/") + std::to_string(number);
    return all;
}

void drawProgress(const Ui& row, int64_t amount, int target) {
    row.label("lb_progress").setText(std::to_string(amount) + "/" + std::to_string(target));
    row.bar("bar").setPercent(target ? std::min(100.f, 100.f * float(amount) / float(target)) : 0);
}
}  // namespace

void DlgAchievement::open(const Screen& view) {
    view.ask({"Achievement@getAchievement"}, [](const Json& reply) {
        the<Achievements>() = from<Achievements>(reply);
        the<SceneMain>().showDialogNow<DlgAchievement>();
    });
}

void DlgAchievement::onCreate() {
    for (const int number : {int(Achievements::battle), int(Achievements::status), int(Achievements::legend), plot})
        on(tabOf(number).button, [this, number] { choose(number); });
    on("btn_memory", [] { the<SceneMain>().showDialog<DlgPlotMemory>(); });
    on("btn_general", [] { the<SceneMain>().showDialog<DlgPlotGeneral>(); });
    hear([this](const AchievementCompleted&) { askForDeeds(); });
    hear([this](const PlayerChanged&) { askForDeeds(); });  // anything that he does may count
    hear([this](const TasksChanged&) {
        askForDeeds();
        askForStory();
    });
}

void DlgAchievement::onShow() {
    for (const auto& tab : tabs) ui.scroll(tab.panel).jumpToTop();
    choose(Achievements::status);
}

void DlgAchievement::choose(int chosen) {
    page = chosen;
    deeds = deedsOn(page);
    draw();
    askForStory();
}

void DlgAchievement::draw() {
    drawTabs();
    if (page == plot) return listStory();
    listDeeds();
    drawPoints();
}

void DlgAchievement::drawTabs() {
    chooseTab(ui, tabs, tabOf(page).button);
    for (const int number : Achievements::pages)
        ui[tabOf(number).button].child("img_tip")->setVisible(the<Achievements>().anyWaits(number));
    ui[tabOf(plot).button].child("img_tip")->hide();
    const bool tellsStory = page == plot;
    ui["btn_memory"].setVisible(tellsStory);
    ui["btn_general"].setVisible(tellsStory);
    ui["pnl2"].setVisible(!tellsStory);
}

// ---- Achievements

// An answer that was on its way as a reward was fetched doesn't know of it.
void DlgAchievement::askForDeeds() {
    ask({"Achievement@getAchievement"}, [this](const Json& reply) {
        if (latestReward.isNewerThanAnswer()) return askForDeeds();
        the<Achievements>() = from<Achievements>(reply);
    });
}

void DlgAchievement::listDeeds() {
    fillList(ui.scroll(tabOf(page).panel), "DlgAchievementItem.csb", int(deeds.size()),
             [this, shown = deeds](const Ui& row, int i) { drawDeed(row, *shown[size_t(i)]); });
}

void DlgAchievement::drawDeed(const Ui& row, const CfgAchievement& deed) {
    const auto state = stateOf(deed);
    row.label("lb_name").setText(deed.name);
    row.label("lb_des").setText(fill(deed.des, {listed(deed.need)}));
    row.label("lb_points").setText(std::to_string(deed.points));
    drawProgress(row, state.amount, state.target);
    for (size_t i = 0; i < 3; ++i) {
        auto& star = row.image("img_star" + std::to_string(i + 1));
        star.setVisible(int(i) < deed.step);
        star.setPicture(iconPicture(i < state.reached.size() && state.reached[i] ? 1207 : 1208));
    }
    drawItem(row["pnl_item"], state.award.itemid, state.award.amount);
    row["btn"].setVisible(!state.fetched);
    row.button("btn").setEnabled(state.ready);
    row["txt_get"].setVisible(state.fetched);
    row.on("btn", [this, &deed] { fetch(deed); });
}

void DlgAchievement::fetch(const CfgAchievement& deed) {
    const auto state = stateOf(deed);
    if (!state.ready) return;
    claim({"Achievement@getAchievementAward", deed.id, state.step},
          [this, id = deed.id, type = deed.type, state](const Json&) {
              latestReward.came();
              for (auto& record : the<Achievements>().on(type))
                  if (record.aid == id && record.step == state.step) record.receiveTs = record.completeTs;
              addItem(state.award.itemid, state.award.amount);
          });
}

// ---- What the points of a page bring

void DlgAchievement::drawPoints() {
    const auto* bar = the<ConfigData>().data.cfg_achievement_points.find(page);
    if (!bar || bar->points.size() <= milestones || bar->award.size() < milestones) return;
    const auto& known = the<Achievements>().points;
    const auto found = std::ranges::find(known, page, &AchievementPointsRecord::type);
    const auto reached = found == known.end() ? AchievementPointsRecord{.type = page} : *found;
    ui.label("txt").setText(std::to_string(reached.points));
    const float share = 100.f * float(reached.points) / float(std::max(bar->points[milestones], 1));
    ui.bar("LoadingBar").setPercent(std::clamp(share - .5f, 0.f, 100.f));
    for (int number = 1; number <= milestones; ++number) drawMilestone(number, *bar, reached);
}

// The next one that is reached shines, and a tap fetches it.
void DlgAchievement::drawMilestone(int number, const CfgAchievementPoints& bar,
                                   const AchievementPointsRecord& reached) {
    constexpr int bright = 201;
    const auto i = size_t(number - 1);
    const int points = bar.points[i];
    const auto award = bar.award[i];
    const bool fetched = reached.points >= points && reached.isget >= number;
    const bool next = reached.points >= points && reached.isget == number - 1;
    auto& marker = ui["pnl_item_" + std::to_string(number)];
    const auto& scale = ui["pnl1"];
    marker.setX(scale.position().x + scale.width() * float(points) / float(std::max(bar.points[milestones], 1)));
    const Ui cell(marker);
    cell.label("lb_point").setText(std::to_string(points));
    cell["img_flg"].setVisible(fetched);
    drawItem(cell["pnl_goods"], award.itemid, award.amount);
    if (!next) return;
    cell.image("pnl_goods").setPicture(iconPicture(bright));
    cell.on("pnl_goods", [this, number, award] { fetchMilestone(number, award); });
}

void DlgAchievement::fetchMilestone(int number, const Award& award) {
    claim({"Achievement@getAchievementPointsAward", page}, [=, this, page = page](const Json&) {
        latestReward.came();
        for (auto& reached : the<Achievements>().points)
            if (reached.type == page) reached.isget = std::max(reached.isget, number);
        addItem(award.itemid, award.amount);
    });
}

// ---- The story

void DlgAchievement::askForStory() {
    if (page != plot) return;
    ask({"Achievement@getStory"},
        [](const Json& reply) { the<Story>().known = from<std::vector<StoryTaskRecord>>(reply); });
    ask({"Achievement@getNewStory"}, [](const Json& reply) { the<Story>().take(reply); });
}

void DlgAchievement::listStory() {
    constexpr int market = 2, looks = 4;  // they open something instead of bringing goods
    constexpr Color usual = palette("ink"), pale = palette("umber"), title = palette("wine");
    const auto states = chapterStates();
    fillList(ui.scroll(tabOf(plot).panel), "DlgAchievementItemPlot.csb", int(states.size()), [=](const Ui& row, int i) {
        const auto& [open, record, condition] = states[size_t(i)];
        const auto& task = *the<ConfigData>().data.cfg_achievement_story.find(i + 1);
        const bool unlocks = task.id == market || task.id == looks;
        row.image("img_back").setPicture(open ? "resources/panel/border_026.png" : "resources/panel/border_027.png");
        row.label("lb_name").setText(task.name);
        row.label("lb_name").setTextColor(open ? title : pale);
        row.label("lb_des").setText(open ? fill(task.desc, {listed(task.need)}) : TEXT("成就未開啟"));
        row.label("lb_des").setTextColor(open ? usual : pale);
        row["pnl_bar"].setVisible(open);
        drawProgress(row, record.counted(), task.need.empty() ? 0 : task.need.front());
        row["lb_condition"].setVisible(!open);
        row.label("lb_condition").setText(condition);

        row["pnl_item"].setVisible(!unlocks && !task.award.empty());
        if (!task.award.empty()) drawItem(row["pnl_item"], task.award[0].itemid, task.award[0].amount);
        row["pnl_black"].setVisible(unlocks);
        row.label("lb_black").setText(task.id == market ? TEXT("黑市開啟") : TEXT("君主形象更換開啟"));
        auto& state = row.label("txt_get");
        if (unlocks)
            state.setText(open && record.finish > 0 ? TEXT("已開啟") : TEXT("在劇情中獲得以下獎勵："));
        else
            state.setText(open && record.fetch > 0 ? TEXT("已領取") : TEXT("在劇情中獲得獎勵"));
        state.setSize({unlocks ? 270.f : 170.f, state.height()});
        state.setPosition(unlocks ? Vec{760, 92} : Vec{822, 61});
    });
}
