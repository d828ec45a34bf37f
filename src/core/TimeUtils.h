#pragma once
#include <cstdint>
#include <string>

#include "modules.h"

// The server's clock as the client knows it, and the texts that times are shown in.
class TimeUtils {
public:
    void syncServerTime(int64_t serverTime);
    int64_t getUnixTimeStamp() const;          // the server's time, in whole seconds
    bool wasAhead();                           // whether it was read while some seconds ahead, since the last call
    int64_t secondsUntil(int64_t time) const;  // 0 once it has come

    static std::string formatTime(double seconds);     // "01:02:05"
    static std::string timeFormatMin(double seconds);  // days, hours and minutes in words

    // Calendar texts are in the device's own time zone.
    static std::string getTimeDate1(int64_t time);     // "2016.3.5 08:07"
    static std::string getTimeDateCHN(int64_t time);   // "2016-3-5"
    static std::string getTimeDateCHN2(int64_t time);  // month, day and time
    static std::string getTimeDateCHN3(int64_t time);  // year, month, day and time
    static std::string getTimeDateCHN4(int64_t time);  // month and day

    // The last midnight of the zone that many hours ahead of UTC; 3 gives the start of the game day.
    static int64_t getTimeZone(int64_t time, int hour);

    struct ChinaTime {
        int minutes, second, day;  // minutes of the day; the day may be 0 or one past the month's last
    };
    static ChinaTime shiftTimezone(int64_t time);

private:
    int64_t time_offset = 0;     // the device's clock minus the server's
    mutable int64_t latest = 0;  // the latest time that was read
};
extern template TimeUtils& the();

struct ClockSetBack {};  // it was ahead for a while: what seemed to be over may still go on
