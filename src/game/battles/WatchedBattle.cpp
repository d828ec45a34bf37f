#include "WatchedBattle.h"

#include "core/text.h"

WatchedBattle::WatchedBattle(const Ui& ui, BattleLog told) : log(std::move(told)), effects(log), field(ui, log) {
    steps.push_back({25, TEXT("正在加載目標城池資訊..."), [this] { field.createCityInfo(); }});
    addUnits();
    steps.push_back({60, TEXT("正在加載武將組合資訊..."), [this] { field.showCombos(log.comboInfo); }});
    addFiles();
}

void WatchedBattle::addUnits() {
    float number = 0;
    const auto count = float(field.units.size());
    for (const auto& [id, unit] : field.units) {
        const float part = ++number / count;
        steps.push_back({25 + 35 * part, TEXT("正在加載雙方武將...") + std::to_string(int(100 * part)) + "%",
                         [this, id = id] { field.addGeneralView(id); }});
    }
}

void WatchedBattle::addFiles() {
    constexpr size_t atOnce = 4;
    const auto count = effects.count();
    for (size_t first = 0; first < count; first += atOnce)
        steps.push_back({60 + 40 * float(first) / float(count), TEXT("數據加載完成,正在進入戰鬥..."), [=, this] {
                             for (size_t file = first; file < std::min(first + atOnce, count); ++file)
                                 effects.load(file);
                         }});
}
