#include "roomTime.h"

#include "core/TimeUtils.h"
#include "core/localTime.h"
#include "core/modules.h"
#include "core/text.h"
#include "game/store/formulas/luoyang.h"
#include "game/store/records/RoomRecord.h"

static int64_t secondsOfAYear() { return std::max<int64_t>(the<Calendar>().year, 1); }

int64_t yearIn(const RoomRecord& room, int64_t time) {
    constexpr int64_t first = 184;
    const auto year = secondsOfAYear();
    const auto passed = time - room.startTs;
    return first + (passed >= 0 ? passed : passed - year + 1) / year;
}

static int64_t todayAt(int hourInChina) {
    constexpr int64_t day = 86'400, hour = 3600, ahead = 8 * hour;
    return (the<TimeUtils>().getUnixTimeStamp() + ahead) / day * day - ahead + hourInChina * hour;
}

std::string clockHere(int hourInChina) { return timeText(todayAt(hourInChina), "%H:%M"); }

std::string tellNight(const std::string& text) {
    constexpr int begins = 0, ends = 8, halfAnHour = 1800;  // to the nearest hour
    const auto hourHere = [](int hour) { return std::to_string(localTime(todayAt(hour) + halfAnHour).tm_hour); };
    return fill(text, {hourHere(begins), hourHere(ends)});
}

std::string roomTime(const RoomRecord& room, int64_t now) {
    if (!room.startTs) return TEXT("西元190年");
    if (now >= room.startTs) return TEXT("西元{1}年", yearIn(room, now));

    const auto start = localTime(room.startTs);
    const auto minute = (start.tm_min < 10 ? "0" : "") + std::to_string(start.tm_min);
    const auto time = std::to_string(start.tm_hour) + ":" + minute;
    return start.tm_mday == localTime(now).tm_mday ? TEXT("{1}開戰", time) : TEXT("明{1}開戰", time);
}

std::string luoyangTime(const RoomRecord& room, int64_t now) {
    if (!room.startTs || now < room.startTs) return roomTime(room, now);
    return TimeUtils::formatTime(double(room.startTs + yearsInLuoyang * secondsOfAYear() - now));
}
