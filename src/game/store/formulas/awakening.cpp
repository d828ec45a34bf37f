#include "awakening.h"

#include <algorithm>

std::array<int, 4> litNodes(const GeneralRecord& general) {
    const auto entries = split(general.awaken, ";");
    std::array<int, 4> lit{};
    for (size_t map = 0; map < std::min(lit.size(), entries.size()); ++map)
        lit[map] = std::max(0, fit<int>(tonum(entries[map])) % 10);
    return lit;
}

bool wasAwakened(const std::string& maps) {
    constexpr int all = 4;
    return std::ranges::count_if(split(maps, ";"), [](const auto& map) { return toint(tonum(map)) % 10 >= 7; }) >= all;
}

int completeMaps(const GeneralRecord& general) {
    const auto lit = litNodes(general);
    return int(std::count(lit.begin(), lit.end(), 7));
}

int rateOf(const CfgSkill& awakened, int level) {
    if (awakened.desRate.empty() || awakened.desRate[0].empty()) return 0;
    const auto& byLevel = awakened.desRate[0];
    return byLevel[size_t(std::clamp(level, 1, int(byLevel.size())) - 1)];
}
