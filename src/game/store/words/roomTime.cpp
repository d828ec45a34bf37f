#include "roomTime.h"

#include "core/TimeUtils.h"
#include "core/localTime.h"
#include "core/modules.h"
#include "core/text.h"
#include "game/store/records/rooms.h"

int64_t yearIn(const RoomRecord& room, int64_t time) {
    constexpr int64_t first = 184;
    const auto year = std::max<int64_t>(the<Calendar>().year, 1);
    const auto passed = time - room.startTs;
    return first + (passed >= 0 ? passed : passed - year + 1) / year;
}

std::string tellNight(const std::string& text) {
    constexpr int64_t day = 86'400, hour = 3600, begins = 16, ends = 0;  // as UTC has it
    const auto today = the<TimeUtils>().getUnixTimeStamp() / day * day;
    const auto hourHere = [today](int64_t utc) {  // the nearest
        return std::to_string(localTime(today + utc * hour + hour / 2).tm_hour);
    };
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
    constexpr int64_t threeHours = 10'800;
    if (!room.startTs || now < room.startTs) return roomTime(room, now);
    return TimeUtils::formatTime(double(room.startTs + threeHours - now));
}
