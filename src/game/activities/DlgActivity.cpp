#include "DlgActivity.h"

#include <algorithm>

#include "ActivityBase.h"
#include "core/BtnClickActions.h"
#include "core/Initiative.h"
#include "core/Scheduler.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "game/connection/news.h"
#include "game/platform/news.h"
#include "game/platform/taker.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/store/news.h"
#include "game/store/records/ActivityId.h"

namespace {
struct LatestGain : LatestNews {};
const Hears finished([](const ActivityFinished&) { the<LatestGain>().came(); });
const Hears credited([](const PurchaseCredited&) { the<LatestGain>().came(); });
}  // namespace

// A list that was on its way when the news came lacks it.
void DlgActivity::open(const Screen& from) {
    from.ask({"Award@getActivityInfo"}, [](const Json& activities) {
        the<Activities>().take(activities);
        the<SceneMain>().showDialogNow<DlgActivity>();
        if (the<LatestGain>().isNewerThanAnswer()) the<DlgActivity>().refresh();
    });
}

void DlgActivity::onCreate() {
    hear([this](const ActivityFinished& finished) {
        if (finished.id != chosen) waiting.insert(finished.id);
        the<Activities>().outdate();
        refresh();
    });
    hear([this](const PurchaseCredited&) {
        the<Activities>().outdate();
        refresh();
    });
    hear([this](const WaitedOn&) {  // a claim whose answer was lost may have counted
        const Initiative byItself(Initiative::game);
        refresh();
    });
    scheduleNode(
        *view, [this] { eachSecond(); }, 1);
}

// ---- What is listed

namespace {
constexpr int64_t day = 86'400;

// The open page stays listed after its last reward was fetched.
bool isListed(const Activity& activity, const Taker& taker, int chosen) {
    const auto now = taker.now;
    if (!activityPages().contains(activity.id)) return false;
    if (activity.id == ActivityId::officePoints) return activity.sts < now && now <= activity.ets + day;
    if (standsAlone(activity.id) || !activity.isOn(now)) return false;
    if (activity.id == ActivityId::rookieTasks)
        return activity.day <= 7 || activity.id == chosen || isDue(activity, taker);
    if (activity.id == ActivityId::growthFund) return activity.fundInfo.isPaid() || now <= activity.fundInfo.endTs;
    if (activity.id != ActivityId::firstTopUp) return true;
    const auto fetched = from<std::vector<FetchedTier>>(activity.info);
    return fetched.empty() || !fetched.front().fetch || now < fetched.front().fetch + day;
}
}  // namespace

void DlgActivity::onShow() {
    due.clear();
    waiting.clear();
    dueAt.clear();
    chosen = 0;
    clearPage(ui.panel("pnl_activity"));
    ui.scroll("scv_activity").jumpToTop();
}

void DlgActivity::list() {
    listed = the<Activities>().all;
    std::erase_if(listed, [this, who = taker()](const auto& activity) { return !isListed(*activity, who, chosen); });
    std::ranges::sort(listed, {}, [](const auto& activity) { return std::pair(activity->sort, activity->id); });
    const auto told = gameDay(the<Activities>().asOf);
    if (std::exchange(today, told) != told) due.clear();  // what waits now is new
    if (!chosen && !listed.empty()) chosen = listed.front()->id;
    for (const auto& activity : listed) findDue(*activity);
}

void DlgActivity::draw() {
    list();
    drawTabs();
    if (!chosen) return;
    const auto page = std::ranges::find(listed, chosen, [](const auto& activity) { return activity->id; });
    if (page == listed.end()) return onClose();  // it has ended
    showActivity(ui.panel("pnl_activity"), *page);
}

void DlgActivity::choose(int activity) {
    chosen = activity;
    draw();
}

// ---- The list

void DlgActivity::drawTabs() {
    ui["lb_none"].setVisible(listed.empty());
    fillList(ui.scroll("scv_activity"), "DlgActivityTab.csb", int(listed.size()),
             [this, all = listed](const Ui& row, int index) { drawTab(row, *all[size_t(index)]); });
}

void DlgActivity::drawTab(const Ui& row, const Activity& activity) {
    constexpr Color pale{232, 187, 151}, brown{138, 75, 26};
    constexpr int limited = 9998, dot = 9999;
    const bool isChosen = activity.id == chosen;
    auto& button = row.button("btn_activity");
    setButtonPicture(button, isChosen ? 1119 : 1120);
    row.image("img_emblem").setPicture("resources/activity/emblem_" + std::to_string(activity.id) + ".png");
    auto& title = row.label("Text_title");
    title.setText(TEXT(activity.title));
    fitWidth(title, 166);
    title.setTextColor(isChosen ? palette("cream") : pale);
    title.setOutline(2, isChosen ? brown : palette("ink"));
    button.childByTag(limited)->setVisible(activity.timeLimit == 1 && !activity.fundInfo.isPaid());
    BtnClickActions::showDot(dynamic_cast<Widget&>(*button.childByTag(dot)), waiting.contains(activity.id));
    row.on("btn_activity", [this, id = activity.id] { choose(id); });
}

// ---- Red dots

// The dot changes only with the state: a push may have lit it for a reason that the rules don't know, and a look at the
// page has put it out.
void DlgActivity::findDue(const Activity& activity) {
    const auto who = taker();
    const auto awaited = std::exchange(dueAt[activity.id], nextDue(activity, who));
    const bool hasCome = awaited && awaited <= who.now;
    const bool was = due.contains(activity.id), is = isDue(activity, who);
    if (is)
        due.insert(activity.id);
    else
        due.erase(activity.id);
    if (activity.id == chosen || (was && !is))
        waiting.erase(activity.id);
    else if (hasCome || (is && !was))
        waiting.insert(activity.id);
}

void DlgActivity::eachSecond() {
    constexpr int64_t sure = 2;   // the server's day has begun by then, too
    constexpr int64_t pause = 5;  // it may refuse for now
    const auto who = taker();
    if (gameDay(who.now - sure) > gameDay(the<Activities>().asOf) && who.now >= askedAt + pause) refresh();
    const auto isOn = [&](const auto& activity) { return isListed(*activity, who, chosen); };
    const auto hasCome = [&](const auto& entry) { return entry.second && entry.second <= who.now; };
    if (std::ranges::count_if(the<Activities>().all, isOn) != std::ssize(listed) || std::ranges::any_of(dueAt, hasCome))
        draw();
}

// Many activities start anew with the day, and a purchase counts for several.
void DlgActivity::refresh() {
    askedAt = taker().now;
    ask({"Award@getActivityInfo"}, [](const Json& activities) { the<Activities>().take(activities); });
}
