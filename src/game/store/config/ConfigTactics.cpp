#include "ConfigTactics.h"

#include <algorithm>

namespace {
// clang-format off
const std::vector<Vec> formations[] = {
    {{0, 0}, {-24, 12}, {-48, 24}, {24, -12}, {48, -24}, {-24, -12}, {-48, 0}, {-72, 12},
     {0, -24}, {24, -36}, {24, 12}, {0, 24}, {-24, 36}, {48, 0}, {72, -12}},
    {{-15, -8}, {-35, 2}, {-55, 12}, {5, -18}, {25, -28}, {15, 8}, {-5, 18}, {-35, 28},
     {35, -2}, {55, -12}},
    {{10, 155}, {-20, 170}, {-50, 185}, {40, 140}, {70, 125}, {-290, 300}, {-320, 315}, {-350, 330},
     {-260, 285}, {-230, 275}, {320, 10}, {290, 25}, {260, 40}, {350, -5}, {380, -20}},
    {{-36, 18}, {36, -18}},
    {{0, 0}, {-48, 24}, {48, -24}},
    {{-24, -12}, {-48, 0}, {-72, 12}, {0, -24}, {24, -36}, {24, 12}, {0, 24}, {-24, 36},
     {48, 0}, {72, -12}},
};
// clang-format on
}  // namespace

const std::vector<Vec>& ConfigTactics::ArmyTeamFormat(int formation) { return formations[formation - 1]; }

const std::string& ConfigTactics::ArmModel(int model) {
    static const std::string names[] = {"changqiangbing",
                                        "gongjianbing",
                                        "qingqibing",
                                        "toushiche",
                                        "moushi",
                                        "xiangqibing",
                                        "lvsedaodunbing",
                                        "huangsechangqiangbing",
                                        "huangsegongjianbing",
                                        "huangseqingqibing",
                                        "huangsedaodunbing",
                                        "cike",
                                        "geji",
                                        "gongqibing",
                                        "lvsecike",
                                        "zhongqibing",
                                        "nubing",
                                        "yiguan"};
    return names[std::clamp(model, 1, int(std::size(names))) - 1];
}
