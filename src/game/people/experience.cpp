#include "experience.h"

#include "game/store/config/ConfigData.h"

int earnedLevel(int level, int exp) {
    constexpr int highest = 50;
    const auto& levels = the<ConfigData>().data.cfg_role;
    for (int earned = level; earned <= highest; ++earned)
        if (const auto* row = levels.find(earned); row && row->allexp <= exp && exp < row->maxexp) return earned;
    return level;
}

void drawExperience(const Ui& ui, int level, int exp) {
    const auto& levels = the<ConfigData>().data.cfg_role;
    const auto* row = levels.find(level);
    const bool isLast = !row || !levels.find(level + 1);
    const int done = isLast ? 0 : exp - row->allexp, all = isLast ? 0 : row->maxexp - row->allexp;
    ui.label("lb_exp").setText(std::to_string(done) + "/" + std::to_string(all));
    ui.bar("pbr_exp").setPercent(all ? 100.f * float(done) / float(all) : 0);
}
