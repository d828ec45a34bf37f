#include "Guidance.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "game/guide/lessonPlan.h"
#include "game/home/MainView.h"
#include "game/scene/lessons.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "game/store/rewards.h"
#include "game/store/words/roomTime.h"
#include "game/store/words/taskLines.h"

namespace {
constexpr int firstGuided = 9, lastGuided = 13, tips = 6;

bool isGuided(int step) { return step >= firstGuided && step <= lastGuided; }

// The first of these tasks that is still open, below the one that comes last.
int firstOpen(const std::vector<TaskRecord>& tasks, int last) {
    for (const auto& task : tasks)
        if (!task.finish) last = std::min(last, task.taskid);
    return last;
}

bool marchesOn(int cid) {
    return std::ranges::any_of(the<Roads>().roomTeams, [&](const auto& entry) {
        return entry.second.tarcid == cid && the<RoleState>().isMyTeam(entry.second);
    });
}

// The city that the player is sent to before the tutorial's end.
bool leadsToTarget() {
    constexpr int target = 10035;
    const auto* city = the<Cities>().citysInfo.find(target);
    return (city && the<RoleState>().isSelf(city->uid)) || marchesOn(target);
}
}  // namespace

Advice adviceFor(int step, int tip, bool rewardWaits) {
    constexpr int lastGrow = 9, lastMain = 13, choosesTarget = 12;
    const auto& data = the<ConfigData>().data;
    const auto& tasks = the<Tasks>().taskInfo;
    const int grow = firstOpen(tasks.growTask, lastGrow), main = firstOpen(tasks.mainTask, lastMain);
    const auto words = [](const auto* row) { return Advice{row ? TEXT(row->des) : ""}; };
    const auto extra = [&](int group, int index) {
        const auto* row = data.cfg_guide_extra.find(group, index);
        return row ? Advice{tellNight(row->txt), row->mood} : Advice{};
    };
    if (isFirstBattle()) return extra(2, 1);
    if (rewardWaits) return extra(1, 1);
    if (step > choosesTarget && !the<Bag>().getItemById(Item::recruitOrder).amount) return extra(5, tip);
    const auto* growth = data.cfg_grow_task.find(grow);
    const bool isNext = grow < 3 && growth && growth->mainTask < main;  // the growth task follows from what is done
    const bool ofGrowth = step < choosesTarget ? isNext : step > choosesTarget || leadsToTarget();
    return ofGrowth ? words(growth) : words(data.cfg_main_task.find(main));
}

void Guidance::create() {
    settleStep();
    const auto& role = the<RoleState>().uinfo;
    const bool learns = role.office < offices::first && role.guideStep <= lastGuided && !the<RoleState>().in_watch;
    tip = 1;
    folded = false;
    screen.ui["pnl_xiaoyu"].hide();
    screen.on("pnl_xybs", [this] { fold(); });
    screen.on("btn_next", [this] { speak(); });
    if (!learns) return;
    advisor.create("xiaoyubanshen");
    screen.hear([this](const TasksChanged&) { speak(); });
    const auto holdsOrders = [] { return the<Bag>().getItemById(Item::recruitOrder).amount > 0; };
    screen.hear([=, this, held = std::make_shared<bool>(holdsOrders())](const BelongingsChanged&) {
        if (std::exchange(*held, holdsOrders()) && !*held) speak();  // she had asked to use them
    });
    screen.hear([this](const MarchChanged& march) {
        if (march.isNew && the<RoleState>().isMyTeam(march.march)) speak();
    });
    inviteToBattle();
    screen.hear([this](const OfficeChanged&) {
        if (the<RoleState>().uinfo.office >= offices::first) show(false);
    });
    screen.hear([this](const Lesson& lesson) {
        screen.ui["pnl_words"].hide();  // what she asks for can't be touched now
        show(isGuided(lesson.guide));
    });
    screen.hear([this](const LessonsOver&) {
        screen.ui["pnl_words"].setVisible(!folded);
        speak();
    });
    show(isGuided(role.guideStep));
}

// Nobody misses his first battle: the advisor speaks of it, and the burning town is pointed at until he has looked.
void Guidance::inviteToBattle() {
    pointer.create(screen.ui);
    battle = looked = false;
    screen.hear([this](const WatchBattle&) { looked = true; });
    const auto invite = [this] {
        const bool now = isFirstBattle();
        if (std::exchange(battle, now) != now) speak();
        const auto town =
            battle && !looked ? holeRound("city" + std::to_string(tutorialRoom::firstPrize) + "/target") : std::nullopt;
        town ? pointer.show(*town) : pointer.hide();
    };
    scheduleNode(*screen.view, invite, .1f);
}

void Guidance::show(bool needed) {
    screen.ui["pnl_xiaoyu"].setVisible(needed);
    if (needed) speak();
}

// Some steps can't be taken up again in the middle: the tutorial goes on behind them.
void Guidance::settleStep() {
    auto& user = the<RoleState>();
    auto& step = user.uinfo.guideStep;
    if (user.in_watch) return;
    if (step == 2 || step == 10 || step == 12)
        ++step;
    else if (step > 2 && step < 9)
        step = 9;
    screen.ask({"Role@guide", step});
}

void Guidance::speak() {
    tip = tip % tips + 1;
    if (!screen.ui["pnl_words"].visible()) return;
    const auto advice = [waits = taskLines().claimable](int number) {
        return adviceFor(the<RoleState>().uinfo.guideStep, number, waits);
    };
    const auto now = advice(tip);
    advisor.say(now.words, now.mood);
    screen.ui["btn_next"].setVisible(now != advice(tip % tips + 1));  // she knows more
}

void Guidance::fold() {
    auto& words = screen.ui["pnl_words"];
    folded = words.visible();
    words.setVisible(!folded);
    speak();
}
