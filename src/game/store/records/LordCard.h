#pragma once
#include "countries.h"

// What anybody may know of a lord.
struct LordCard {
    std::string uname;
    int level = 0, force = 1, office = 1;
    CountryRecord country;  // without an id he has none
    int gameTimes = 0, winTimes = 0;
    std::string lang;  // his device's language, such as "zh-TW"
    RECORD(uname, level, force, office, country, gameTimes, winTimes, lang)
};
