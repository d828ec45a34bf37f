#include "sayings.h"

#include <random>

#include "game/store/config/ConfigData.h"

std::vector<const CfgSaying*> sayings(const std::string& occasion, int about) {
    std::vector<const CfgSaying*> fitting;
    for (const auto& [id, saying] : the<ConfigData>().data.cfg_saying)
        if (saying.occasion == occasion && saying.least <= about && (!saying.most || about <= saying.most))
            fitting.push_back(&saying);
    return fitting;
}

CfgSaying saying(const std::string& occasion, int about) {
    static std::minstd_rand chance{std::random_device()()};
    const auto all = sayings(occasion, about);
    return all.empty() ? CfgSaying() : *all[chance() % all.size()];
}
