#include "TaskTracker.h"

#include "core/UICommon.h"
#include "core/palette.h"
#include "engine/Armature.h"
#include "engine/ListView.h"
#include "game/connection/GameSocket.h"
#include "game/scene/Screen.h"
#include "game/store/RoleState.h"
#include "game/store/Story.h"
#include "game/store/news.h"
#include "game/store/words/taskLines.h"
#include "game/tasks/DlgTask.h"

void TaskTracker::create() {
    const auto& user = the<RoleState>();
    column.ui["node_task"].hide();
    column.on("node_task", [this] { DlgTask::open(column); });
    if (user.in_watch || user.isLYC()) return;
    column.hear([this](const TasksChanged&) { refresh(); });
    column.hear([this](const BattleEnded& battle) {
        if (battle.mine) draw();  // some tasks count cities
    });
    refresh();
}

void TaskTracker::refresh() {
    // For each change: the answer to the one before may be older.
    const auto take = column.whileShown([this](const Json& story) {
        the<Story>().take(story);
        draw();
    });
    the<GameSocket>().send({"Achievement@getNewStory"}, take);
}

void TaskTracker::draw() const {
    constexpr float apart = 4, edge = 11, widest = 210;
    constexpr Color waits{120, 255, 96}, open = palette("ivory");
    const auto tasks = taskLines();
    auto& panel = column.ui["node_task"];
    float y = edge;
    for (size_t i = 3; i-- > 0;) {  // from below
        auto& label = column.ui.label("lb_task" + std::to_string(i + 1));
        label.setVisible(i < tasks.lines.size());
        if (!label.visible()) continue;
        label.setSize({widest, 0});
        label.setText(tasks.lines[i].text);
        label.setTextColor(tasks.lines[i].done ? waits : open);
        label.setY(y + label.drawnSize().height / 2);
        y += label.drawnSize().height + apart;
    }
    panel.setSize({panel.width(), y - apart + edge});
    panel.layOut();
    panel.setVisible(!tasks.lines.empty());
    shine(tasks.claimable);
    column.ui.get<ListView>("lst_column").arrange();
}

void TaskTracker::shine(bool on) const {
    constexpr Size drawn{168, 88};  // the frame
    auto& panel = column.ui["node_task"];
    auto& light = column.ui.get<Node>("node_shine");
    light.removeChildren();
    if (!on) return;
    UICommon::addEffectFile("task_for");
    auto& frame = light.add(make<Armature>("task_for"));
    frame.setScale({panel.width() / drawn.width, panel.height() / drawn.height});
    frame.play("Animation1", Loop::forever);
}
