#include "DlgPlotMemory.h"

#include <algorithm>

#include "DlgGameOverEvent.h"
#include "core/listeners.h"
#include "core/palette.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr int slots = 6;  // a chapter has no more scenes

std::map<int, std::vector<CfgAchievementChapter>> chapters() {
    std::vector<CfgAchievementChapter> scenes;
    for (const auto& [type, rows] : the<ConfigData>().data.cfg_achievement_chapter)
        for (const auto& [param, row] : rows) scenes.push_back(row);
    std::ranges::sort(scenes, {}, &CfgAchievementChapter::id);
    std::map<int, std::vector<CfgAchievementChapter>> found;
    for (const auto& scene : scenes) found[scene.section].push_back(scene);
    return found;
}

std::string nameOf(const CfgAchievementChapter& scene) { return scene.name + "·" + std::to_string(scene.index); }

std::string nameOf(int id) {
    for (const auto& [section, scenes] : chapters())
        for (const auto& scene : scenes)
            if (scene.id == id) return nameOf(scene);
    return {};
}

std::string taskFor(int scene) {
    std::string name;
    for (const auto& [id, task] : the<ConfigData>().data.cfg_achievement_story)
        if (task.awardChapter == scene) name = task.name;
    return name;
}

std::string hintFor(const CfgAchievementChapter& scene) {
    enum { unifiedRooms = 1, storyTask, afterAnother };
    switch (scene.type) {
        case unifiedRooms:
            return TEXT("累計統一{1}場", scene.param);
        case storyTask:
            return TEXT("完成“{1}”任務", taskFor(scene.id));
        case afterAnother:
            return TEXT("觸發【{1}】後統一一場", nameOf(scene.param));
        default:
            return {};
    }
}

bool isReached(const CfgAchievementChapter& scene) { return scene.id <= the<RoleState>().uinfo.chapter; }
}  // namespace

void DlgPlotMemory::draw() {
    std::vector<std::vector<CfgAchievementChapter>> all;
    for (const auto& [section, scenes] : chapters()) all.push_back(scenes);
    fillList(ui.scroll("scv_list"), "DlgPlotMemoryItem.csb", int(all.size()),
             [this, all](const Ui& row, int i) { drawChapter(row, all[size_t(i)]); });
}

void DlgPlotMemory::drawChapter(const Ui& row, const std::vector<CfgAchievementChapter>& scenes) const {
    constexpr Color reached{102, 255, 0}, locked = palette("linen");
    row.label("txt_title").setText(TEXT("第{1}章", scenes.front().section));
    auto& picture = row.image("img_chapter");
    picture.setPicture("resources/story/chapter_" + std::to_string(scenes.front().section) + ".jpg");
    picture.setColor(isReached(scenes.front()) ? palette("white") : Color{70, 62, 92});
    if (!row["pnl_tips"].acting()) row["pnl_tips"].hide();
    for (int i = 0; i < slots; ++i) {
        const auto number = std::to_string(i + 1);
        auto& slot = row["pnl_txt_" + number];
        slot.setVisible(i < int(scenes.size()));
        if (!slot.visible()) continue;
        const auto& scene = scenes[size_t(i)];
        auto& label = row.label("txt_plot_name" + number);
        label.setText(nameOf(scene));
        label.setTextColor(isReached(scene) ? reached : locked);
        addClickEventListener(slot, [row, &slot, scene] { tap(row, slot, scene); });
    }
}

void DlgPlotMemory::tap(const Ui& row, const Widget& slot, const CfgAchievementChapter& scene) {
    if (isReached(scene)) return the<SceneMain>().showDialog<DlgGameOverEvent>(scene.id);
    auto& tip = row["pnl_tips"];
    row.label("txt_desc").setText(hintFor(scene));
    const float rightmost = tip.parent()->width() - tip.width() / 2;
    tip.setPosition({std::min(slot.position().x + slot.width() / 2, rightmost), slot.position().y + slot.height()});
    tip.stopActions();
    tip.setOpacity(255);
    tip.show();
    tip.run(act::sequence(act::delay(1.4f), act::fadeOut(.2f), act::hide()));
}
