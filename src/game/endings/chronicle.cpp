#include "chronicle.h"

#include "core/text.h"
#include "game/store/Lords.h"
#include "game/store/RoomState.h"
#include "game/store/records/Ending.h"
#include "game/store/words/names.h"
#include "game/store/words/roomTime.h"

namespace {
int64_t yearOf(int64_t time) { return yearIn(the<RoomState>().roomInfo, time); }

std::string conquests(const RoomRole& victor, std::string told) {
    for (const auto& [uid, lord] : the<Lords>().rolesInfo) {
        if (lord.atker != victor.uid || !lord.lastCity) continue;
        const auto year = yearOf(lord.endTs);
        told = lord.state == Ending::surrendered
                   ? TEXT("{1};{2}年秋，{3}臣於朕", told, year, lord.uname)
                   : TEXT("{1};{2}年夏，朕克{3}於{4}", told, year, lord.uname, cityName(lord.lastCity));
    }
    return told;
}
}  // namespace

std::string chronicle(const RoomRole& victor, const std::string& ally) {
    const auto year = yearOf(victor.endTs);
    const auto home = cityName(victor.firstCity);
    const bool alone = victor.state == Ending::won;
    if (home.empty())
        return alone ? TEXT("{1}年秋，朕終於一統天下", year) : TEXT("{1}年秋，朕與盟友{2}平分天下", year, ally);
    const auto told = conquests(victor, TEXT("184年春，朕興兵於{1}", home));
    return alone ? TEXT("{1};{2}年秋，朕終於一統天下", told, year)
                 : TEXT("{1};{2}年秋，朕與盟友{3}平分天下", told, year, ally);
}
