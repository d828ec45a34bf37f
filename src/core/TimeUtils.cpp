#include "TimeUtils.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Clock.h"
#include "localTime.h"
#include "text.h"

template TimeUtils& the();

namespace {
int64_t device() { return int64_t(std::floor(Clock::now())); }

std::string padded(int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }
std::string clockTime(const std::tm& at) { return padded(at.tm_hour) + ":" + padded(at.tm_min); }

std::string joined(const std::tm& at, const char* mark) {
    return std::to_string(at.tm_year + 1900) + mark + std::to_string(at.tm_mon + 1) + mark + std::to_string(at.tm_mday);
}
}  // namespace

void TimeUtils::syncServerTime(int64_t serverTime) { time_offset = device() - serverTime; }

int64_t TimeUtils::getUnixTimeStamp() const {
    const auto now = device() - time_offset;
    latest = std::max(latest, now);
    return now;
}

bool TimeUtils::wasAhead() {
    constexpr int64_t roundTrip = 5;  // an answer that took longer sets the clock back by a little
    const auto now = getUnixTimeStamp();
    return std::exchange(latest, now) - now > roundTrip;
}

int64_t TimeUtils::secondsUntil(int64_t time) const {
    const auto now = getUnixTimeStamp();
    return time > now ? time - now : 0;
}

std::string TimeUtils::formatTime(double time) {
    if (time <= 0) return "00:00:00";
    const auto seconds = int64_t(time);
    return padded(seconds / 3600) + ":" + padded(seconds / 60 % 60) + ":" + padded(seconds % 60);
}

std::string TimeUtils::timeFormatMin(double time) {
    auto left = int64_t(std::abs(time));
    if (left < 60) return TEXT("0分鐘");
    std::string text = time < 0 ? "-" : "";
    if (left >= 86400) text = TEXT("{1}{2}天", text, left / 86400);
    left %= 86400;
    if (left >= 3600) text = TEXT("{1}{2}小時", text, left / 3600);
    left %= 3600;
    if (left >= 60) text = TEXT("{1}{2}分鐘", text, left / 60);
    return text;
}

std::string TimeUtils::getTimeDate1(int64_t time) {
    return joined(localTime(time), ".") + " " + clockTime(localTime(time));
}
std::string TimeUtils::getTimeDateCHN(int64_t time) { return joined(localTime(time), "-"); }

std::string TimeUtils::getTimeDateCHN2(int64_t time) {
    const auto at = localTime(time);
    return TEXT("{1}月{2}日{3}", at.tm_mon + 1, at.tm_mday, clockTime(at));
}

std::string TimeUtils::getTimeDateCHN3(int64_t time) {
    const auto at = localTime(time);
    return TEXT("{1}年{2}月{3}日{4}", at.tm_year + 1900, at.tm_mon + 1, at.tm_mday, clockTime(at));
}

std::string TimeUtils::getTimeDateCHN4(int64_t time) {
    const auto at = localTime(time);
    return TEXT("{1}月{2}日", at.tm_mon + 1, at.tm_mday);
}

int64_t TimeUtils::getTimeZone(int64_t time, int hour) { return time - (time + hour * 3600) % 86400; }

TimeUtils::ChinaTime TimeUtils::shiftTimezone(int64_t time) {
    const auto at = localTime(time);
    ChinaTime china{int(at.tm_hour * 60 + at.tm_min + 480 - at.tm_gmtoff / 60), at.tm_sec, at.tm_mday};
    if (china.minutes >= 1440) china.minutes -= 1440, ++china.day;
    if (china.minutes < 0) china.minutes += 1440, --china.day;
    return china;
}
