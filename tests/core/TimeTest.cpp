#include <gtest/gtest.h>

#include "core/TimeUtils.h"
#include "engine/Clock.h"

TEST(Time, CountdownsKeepTheirHours) {
    const std::pair<double, const char*> cases[] = {{-5, "00:00:00"},   {59.9, "00:00:59"}, {60, "00:01:00"},
                                                    {3599, "00:59:59"}, {3725, "01:02:05"}, {360000, "100:00:00"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(TimeUtils::formatTime(seconds), text);
}

TEST(Time, RemainingTimeIsToldInWords) {
    const std::pair<double, const char*> cases[] = {{59, "0分鐘"},  {-30, "0分鐘"},           {120, "2分鐘"},
                                                    {86400, "1天"}, {90061, "1天1小時1分鐘"}, {-3600, "-1小時"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(TimeUtils::timeFormatMin(seconds), text);
}

TEST(Time, TheGameDayStartsAtNineInTheEveningUtc) {
    const int64_t nine = 1456434000;  // 25 February 2016, 21:00 UTC
    EXPECT_EQ(TimeUtils::getTimeZone(nine, 3), nine);
    EXPECT_EQ(TimeUtils::getTimeZone(nine - 1, 3), nine - 86400);
}

TEST(Time, FollowsTheServerWhateverTheDeviceSays) {
    Clock::set(1'000'300);
    TimeUtils time;
    EXPECT_EQ(time.getUnixTimeStamp(), 1'000'300);
    time.syncServerTime(1'000'000);
    Clock::step(10);
    EXPECT_EQ(time.getUnixTimeStamp(), 1'000'010);
}
