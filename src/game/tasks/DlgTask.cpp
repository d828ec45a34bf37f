#include "DlgTask.h"

#include "core/BtnClickActions.h"
#include "core/Musicplay.h"
#include "core/palette.h"
#include "engine/ListView.h"
#include "game/connection/GameSocket.h"
#include "game/guide/DlgGuide.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/RoleState.h"
#include "game/store/Story.h"
#include "game/store/news.h"
#include "game/story/DlgGameOverEvent.h"

namespace {
constexpr std::pair<TaskKind, const char*> tabs[] = {{TaskKind::main, "btn_task_main"},
                                                     {TaskKind::grow, "btn_task_grow"},
                                                     {TaskKind::office, "btn_task_office"},
                                                     {TaskKind::merit, "btn_task_medal"},
                                                     {TaskKind::story, "btn_task_story"}};
constexpr const char* cells[] = {"img_item1", "img_item2", "img_item3"};

const char* callFor(TaskKind kind) {
    switch (kind) {
        case TaskKind::merit:
            return "Task@fecthDailyTaskBox";
        case TaskKind::office:
            return "Task@fetchOfficeTask";
        case TaskKind::grow:
            return "Task@fetchGrowTask";
        default:
            return "Task@fetchMainTask";
    }
}

// One of the first tasks opens the shop.
void teachAfter(int task) {
    constexpr int opensShop = 11, recruited = 12, shop = 13;  // the task; guides
    if (task != opensShop || the<RoleState>().uinfo.guideStep != recruited) return;
    the<GameSocket>().send({"Role@guide", shop});
    the<SceneMain>().showDialogGuide<DlgGuide>(shop);
}
}  // namespace

void DlgTask::open(const Screen& view) {
    view.ask({"Achievement@getNewStory"}, [](const Json& reply) {
        the<Story>().take(reply);
        the<SceneMain>().showDialogNow<DlgTask>();
    });
}

void DlgTask::onCreate() {
    for (const auto& [kind, button] : tabs) on(button, [this, kind = kind] { choose(kind); });
    on("btn_finish", [this] { fetch(); });
    on("btn_close", [this] {
        onClose();
        tell(StepDone{});
    });
    hear([this](const TasksChanged&) {
        ask({"Achievement@getNewStory"}, [](const Json& reply) { the<Story>().take(reply); });
    });
}

void DlgTask::onShow() {
    ui.button("btn_finish").setTouchable(true);
    page.kind = mostUrgent();
}

// ---- One task

void DlgTask::choose(TaskKind kind) {
    page.kind = kind;
    draw();
}

void DlgTask::draw() {
    page = pageOf(page.kind);
    drawTabs();
    drawAwards();
    ui.label("lb_count").setText(page.title);
    ui.label("lb_desc").setText(page.words);
    ui.label("lb_state").setText(page.state);
    ui.label("lb_state").setTextColor(page.finished ? palette("moss") : palette("umber"));
    ui.label("lb_award").setText(page.remark);
    ui["lb_award"].setVisible(!page.remark.empty());
    auto& button = ui.button("btn_finish");
    const bool opensChapter = page.kind == TaskKind::story;
    button.setPictures(opensChapter ? "resources/btns/btn_091_1.png" : "resources/btns/btn_1074.png",
                       opensChapter ? "resources/btns/btn_091_2.png" : "resources/btns/btn_1074_1.png");
    button.setVisible(page.done);
}

void DlgTask::drawTabs() {
    constexpr Color pale{232, 187, 151};
    for (const auto& [kind, name] : tabs) {
        auto& button = ui.button(name);
        const bool chosen = kind == page.kind;
        const std::string look = chosen ? "resources/btns/btn_1072" : "resources/btns/btn_1073";
        button.setPictures(look + ".png", look + "_1.png");
        button.captionLabel().setTextColor(chosen ? palette("cream") : pale);
        button.setVisible(isOpen(kind));
    }
    ui.get<ListView>("list_task").arrange();
}

void DlgTask::drawAwards() {
    for (size_t i = 0; i < std::size(cells); ++i) {
        auto& cell = ui[cells[i]];
        cell.setVisible(i < page.awards.size());
        if (cell.visible()) drawItem(cell, page.awards[i].itemid, page.awards[i].amount);
    }
}

// ---- Its reward

void DlgTask::fetch() {
    draw();
    if (!page.done) return;
    if (page.kind == TaskKind::story) return fetchStory();
    const auto counted = [kind = page.kind, task = page.task](const Json& goods) {
        addItemArry(from<Rewards>(goods));
        markFetched(kind, task);
        if (kind == TaskKind::main) teachAfter(task);
    };
    claim({callFor(page.kind), page.task}, {.counted = counted, .shown = [this](const Json&) { fetched(); }});
}

void DlgTask::fetched() {
    constexpr float enjoyed = .9f;
    ui.button("btn_finish").setTouchable(false);
    the<Musicplay>().playEffect("finishTask");
    BtnClickActions::taskRewardActions({&ui[cells[0]], &ui[cells[1]], &ui[cells[2]]});
    view->run(act::sequence(act::delay(enjoyed), act::call([this] { ui.button("btn_finish").setTouchable(true); })));
}

// The goods count at once. Those of the last chapter are a surprise that it tells of itself.
void DlgTask::fetchStory() {
    constexpr int lastChapter = 18;
    const auto chapter = page.chapter;
    const auto counted = [chapter](const Json& goods) {
        the<RoleState>().uinfo.chapter = chapter;
        if (auto& task = the<Story>().task) task->fetch = 1;
        if (chapter != lastChapter) return addItemArry(from<Rewards>(goods));
        receive(from<Rewards>(goods));
    };
    const auto shown = [this, chapter](const Json& goods) {
        const Act surprise = [won = from<Rewards>(goods), chapter] {
            if (chapter == lastChapter) tellOfGains(won);
        };
        ask(
            {"Achievement@getNewStory"},
            [this, chapter, surprise](const Json& next) {
                the<Musicplay>().playEffect("finishTask");
                the<Story>().take(next);
                onClose();
                tell(TasksChanged{});
                the<SceneMain>().showDialog<DlgGameOverEvent>(chapter, surprise);
            },
            surprise);
    };
    claim({"Achievement@setChapter", chapter}, {.counted = counted, .shown = shown});
}
