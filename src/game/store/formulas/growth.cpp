#include "growth.h"

#include <algorithm>
#include <numeric>

#include "awakening.h"

namespace growth {
namespace {
int qualityOf(const GeneralRecord& general, const Tables& tables) {
    const auto* kind = tables.cfg_general.find(general.gid);
    return kind ? kind->quality : 0;
}

int priceOf(int star, int quality, const Tables& tables) {
    const auto* row = tables.cfg_gstar.find(star, quality);
    return row ? row->soul : 0;
}

bool resetsFreely(int office, const StarResets& before) { return before.free < (office > officeForReset ? 2 : 1); }
}  // namespace

int experience(const GeneralRecord& general, const Tables& tables) {
    const auto* row = tables.cfg_glevel.find(general.level);
    return row ? row->maxexp - row->allexp : 0;
}

int souls(const GeneralRecord& general, const Tables& tables) {
    return general.star < mostStars ? priceOf(general.star + 1, qualityOf(general, tables), tables) : 0;
}

int officeForStar(const GeneralRecord& general, const Tables& tables) {
    const bool asks = qualityOf(general, tables) == orange && general.star >= 2 && general.star < mostStars;
    return asks ? general.star + 1 : 0;
}

int goldForReset(int office, const StarResets& before) {
    constexpr int prices[] = {0, 200, 500, 1000, 2000, 4000};
    return resetsFreely(office, before) ? 0 : prices[std::clamp<int64_t>(int64_t(before.resetNum) - before.free, 0, 5)];
}

StarResets afterReset(int office, StarResets before) {
    if (resetsFreely(office, before)) ++before.free;
    ++before.resetNum;
    return before;
}

int soulsOfReset(const GeneralRecord& general, const Tables& tables) {
    constexpr int eachNode = 1000;
    const auto lit = litNodes(general);
    int souls = eachNode * std::accumulate(lit.begin(), lit.end(), 0);
    for (int star = 1; star <= std::min(general.star, mostStars); ++star)
        souls += priceOf(star, qualityOf(general, tables), tables);
    return souls;
}
}  // namespace growth
