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

bool resetsFreely(const RoleRecord& lord) { return lord.freeStar < (lord.office > officeForReset ? 2 : 1); }
}  // namespace

int experience(const GeneralRecord& general, const Tables& tables) {
    const auto* row = tables.cfg_glevel.find(general.level);
    return row ? row->maxexp - row->allexp : 0;
}

int souls(const GeneralRecord& general, const Tables& tables) {
    return priceOf(general.star + 1, qualityOf(general, tables), tables);
}

int officeForStar(const GeneralRecord& general, const Tables& tables) {
    const bool asks = qualityOf(general, tables) == orange && general.star >= 2 && general.star < mostStars;
    return asks ? general.star + 1 : 0;
}

int goldForReset(const RoleRecord& lord) {
    constexpr int prices[] = {0, 200, 500, 1000, 2000, 4000};
    return resetsFreely(lord) ? 0 : prices[std::clamp(lord.resetStar - lord.freeStar, 0, 5)];
}

void countReset(RoleRecord& lord) {
    if (resetsFreely(lord)) ++lord.freeStar;
    ++lord.resetStar;
}

int soulsOfReset(const GeneralRecord& general, const Tables& tables) {
    constexpr int eachNode = 1000;
    const auto lit = litNodes(general);
    int souls = eachNode * std::accumulate(lit.begin(), lit.end(), 0);
    for (int star = 1; star <= general.star; ++star) souls += priceOf(star, qualityOf(general, tables), tables);
    return souls;
}
}  // namespace growth
