#include "Roads.h"

#include "OfPlayer.h"
#include "core/now.h"

static const OfPlayer<Roads> ofPlayer;

// The player's scouts and his ally's may both have been there.
void Roads::updateDetectInfo(const ScoutRecord& scout) {
    while (const auto* known = getDetectedInfo(scout.rid, scout.tarcid)) {
        if (known->endTs > scout.endTs) return;
        detectInfo.erase(known->id);
    }
    detectInfo.add(scout);
}

const ScoutRecord* Roads::getDetectedInfo(int64_t rid, int cid) const {
    const ScoutRecord* latest = nullptr;
    for (const auto& [id, scout] : detectInfo)
        if (scout.rid == rid && scout.tarcid == cid && !scout.isOver(now()))
            if (!latest || scout.endTs >= latest->endTs) latest = &scout;
    return latest;
}
