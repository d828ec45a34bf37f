#include "TaskTracker.h"

#include "core/UICommon.h"
#include "engine/Armature.h"
#include "engine/ListView.h"
#include "game/scene/Screen.h"
#include "game/scene/fitWidth.h"
#include "game/scene/toCome.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/taskLines.h"

void TaskTracker::create() {
    chapter.reset();
    const auto& user = the<UserData>();
    column.ui["node_task"].hide();
    column.on("node_task", toCome);
    if (user.in_watch || user.isLYC()) return;
    column.hear([this](const TasksChanged&) { refresh(); });
    column.hear([this](const BattleEnded& battle) {
        if (battle.mine) draw();  // some tasks count cities
    });
    refresh();
}

void TaskTracker::refresh() {
    column.ask({"Achievement@getNewStory"}, [this](const Json& story) {
        chapter = story.is_object() ? std::optional(from<TaskRecord>(story)) : std::nullopt;
        draw();
    });
}

void TaskTracker::draw() const {
    constexpr float lineHeight = 27, edge = 9, widest = 206;
    constexpr Color waits{120, 255, 96}, open{255, 243, 228};
    const auto tasks = taskLines(chapter);
    auto& panel = column.ui["node_task"];
    panel.setSize({panel.width(), float(tasks.lines.size()) * lineHeight + 2 * edge});
    panel.layOut();
    for (size_t i = 0; i < 3; ++i) {
        auto& label = column.ui.label("lb_task" + std::to_string(i + 1));
        label.setVisible(i < tasks.lines.size());
        if (!label.visible()) continue;
        label.setText(tasks.lines[i].text);
        label.setTextColor(tasks.lines[i].done ? waits : open);
        fitWidth(label, widest);
        label.setY(panel.height() - edge - (float(i) + .5f) * lineHeight);
    }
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
