#include "DlgActivity.h"

#include <algorithm>

#include "ActivityBase.h"
#include "core/BtnClickActions.h"
#include "core/Scheduler.h"
#include "core/pictures.h"
#include "game/platform/news.h"
#include "game/platform/taker.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/store/news.h"

void DlgActivity::open(const Screen& from) {
    from.ask({"Award@getActivityInfo"}, [](const Json& activities) {
        the<Activities>().take(activities);
        the<SceneMain>().showDialog<DlgActivity>();
    });
}

void DlgActivity::onCreate() {
    if (!build("DlgActivity.csb")) return;
    hear([this](const ActivityFinished& finished) { finished.id == chosen ? refresh() : light(finished.id); });
    hear([this](const PurchaseCredited&) { refresh(); });
    hear([this](const ActivitiesTold&) {
        list();
        if (chosen) choose(chosen);
    });
    scheduleNode(
        *view, [this] { eachSecond(); }, 1);
}

// ---- What is listed

namespace {
constexpr int rookieTasks = 13, firstTopUp = 6, growthFund = 14, officePoints = 18;
constexpr int64_t day = 86'400;

bool isListed(const Activity& activity, const Taker& taker) {
    const auto now = taker.now;
    if (!activityPages().contains(activity.id)) return false;
    if (activity.id == officePoints) return activity.sts < now && now <= activity.ets + day;
    if (standsAlone(activity.id) || !activity.isOn(now)) return false;
    if (activity.id == rookieTasks) return activity.day <= 7 || isDue(activity, taker);
    if (activity.id == growthFund) return activity.fundInfo.isPaid() || now <= activity.fundInfo.endTs;
    if (activity.id != firstTopUp) return true;
    const auto fetched = from<std::vector<FetchedTier>>(activity.info);
    return fetched.empty() || !fetched.front().fetch || now < fetched.front().fetch + day;
}
}  // namespace

void DlgActivity::onShow() {
    due.clear();
    waiting.clear();
    chosen = 0;
    list();
    clearPage(ui.panel("pnl_activity"));
    if (!listed.empty()) choose(listed.front()->id);
    ui.scroll("scv_activity").jumpToTop();
}

void DlgActivity::list() {
    listed = the<Activities>().all;
    std::erase_if(listed, [who = taker()](const auto& activity) { return !isListed(*activity, who); });
    std::ranges::sort(listed, {}, [](const auto& activity) { return std::pair(activity->sort, activity->id); });
    ui["lb_none"].setVisible(listed.empty());
    const auto told = gameDay(the<Activities>().asOf);
    if (std::exchange(today, told) != told) due.clear();  // what waits now is new
    dueAt.clear();
    for (const auto& activity : listed) findDue(*activity);
    draw();
}

void DlgActivity::choose(int activity) {
    const auto found = std::ranges::find(listed, activity, [](const auto& entry) { return entry->id; });
    if (found == listed.end()) return onClose();  // it has ended
    chosen = activity;
    light(activity, false);
    showActivity(ui.panel("pnl_activity"), *found);
}

// ---- The list

void DlgActivity::draw() {
    fillList(ui.scroll("scv_activity"), "DlgActivityTab.csb", int(listed.size()),
             [this](const Ui& row, int index) { drawTab(row, *listed[size_t(index)]); });
}

void DlgActivity::drawTab(const Ui& row, const Activity& activity) {
    constexpr Color pale{232, 187, 151}, bright{255, 230, 177}, dark{65, 37, 18}, brown{138, 75, 26};
    constexpr int limited = 9998, dot = 9999;
    const bool isChosen = activity.id == chosen;
    auto& button = row.button("btn_activity");
    setButtonPicture(button, isChosen ? 1119 : 1120);
    row.image("img_emblem").setPicture("resources/activity/emblem_" + std::to_string(activity.id) + ".png");
    auto& title = row.label("Text_title");
    title.setText(TEXT(activity.title));
    fitWidth(title, 166);
    title.setTextColor(isChosen ? bright : pale);
    title.setOutline(2, isChosen ? brown : dark);
    button.childByTag(limited)->setVisible(activity.timeLimit == 1 && !activity.fundInfo.isPaid());
    BtnClickActions::showDot(dynamic_cast<Widget&>(*button.childByTag(dot)), waiting.contains(activity.id));
    row.on("btn_activity", [this, id = activity.id] { choose(id); });
}

// ---- Red dots

// Only what has changed moves the dot: a push may know more than the rules, and where the player has looked it is out.
void DlgActivity::findDue(const Activity& activity) {
    dueAt[activity.id] = nextDue(activity, taker());
    const bool was = due.contains(activity.id), is = isDue(activity, taker());
    if (is)
        due.insert(activity.id);
    else
        due.erase(activity.id);
    if (activity.id == chosen || (was && !is))
        waiting.erase(activity.id);
    else if (is && !was)
        waiting.insert(activity.id);
}

void DlgActivity::refreshDot(const Activity& activity) {
    findDue(activity);
    if (view) draw();
}

void DlgActivity::light(int activity, bool waits) {
    if (waits)
        waiting.insert(activity);
    else
        waiting.erase(activity);
    draw();
}

void DlgActivity::eachSecond() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    for (const auto& activity : listed)
        if (auto& next = dueAt[activity->id]; next && next <= now) {
            next = nextDue(*activity, taker());
            light(activity->id);
        }
    constexpr int64_t sure = 2;  // the server's day has begun by then, too
    if (gameDay(now - sure) > gameDay(the<Activities>().asOf)) refresh();
}

// Much begins anew with a day, and a purchase counts for many.
void DlgActivity::refresh() {
    ask({"Award@getActivityInfo"}, [](const Json& activities) { the<Activities>().take(activities); });
}
