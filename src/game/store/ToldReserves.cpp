#include "ToldReserves.h"

#include "core/TimeUtils.h"

void ToldReserves::told(const RoomCityRecord& share) {
    times[{share.cid, share.pos}] = the<TimeUtils>().getUnixTimeStamp();
}

bool ToldReserves::knows(const RoomCityRecord& share) const {
    constexpr int64_t together = 3;  // seconds
    const auto last = times.find({share.cid, share.pos});
    return last != times.end() && the<TimeUtils>().getUnixTimeStamp() - last->second <= together;
}
