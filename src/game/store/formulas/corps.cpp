#include "corps.h"

#include <algorithm>

#include "growth.h"

namespace corps {
int places(int gid, const Tables& tables) {
    const auto* kind = tables.cfg_general.find(gid);
    return kind ? std::max(0, kind->quality - growth::purple + 1) : 0;
}

bool isFree(const GeneralRecord& general, const GeneralTable& all) {
    const bool leads = std::ranges::any_of(all, [&](const auto& entry) { return entry.second.lord == general.gid; });
    return !general.lord && !general.cid && !general.teamid && !leads;
}

bool suits(int lieutenant, int lord, const Tables& tables) { return tables.cfg_general_fate.find(lord, lieutenant); }

bool ranksBelow(int lieutenant, int lord, const Tables& tables) {
    const auto *his = tables.cfg_general.find(lieutenant), *theirs = tables.cfg_general.find(lord);
    return his && theirs && his->quality < theirs->quality;
}
}  // namespace corps
