#pragma once
#include "core/records.h"

struct CountryRecord {
    int64_t id = 0;
    std::string name;
    int type = 0;  // 1 the reigning emperor's, 2 a vassal
    int64_t uid = 0;
    std::string uname;  // the ruler, and
    int office = 0;     // his office
    int people = 0, peopleMax = 0, cabinet = 0, cabinetMax = 0;
    int point = 0;                        // office points the emperor can still give
    int winTimes = 0;                     // how often it has unified the realm
    int officeLimit = 0, levelLimit = 0;  // who wants to join has to be above them
    int64_t inheritTs = 0;                // 0 until the emperor has founded or inherited it
    RECORD(id, name, type, uid, uname, office, people, peopleMax, cabinet, cabinetMax, point, winTimes, officeLimit,
           levelLimit, inheritTs)
};

struct CountryMember {
    int64_t uid = 0;
    std::string uname;
    int position = 0;  // 1 the ruler, 2 of the cabinet, 3 a citizen, 4 a consort
    int office = 0, level = 0, force = 1;
    int64_t joinTs = 0;
    int officePoint = 0;
    int point = 0;  // of them from the emperor in this reign
    RECORD(uid, uname, position, office, level, force, joinTs, officePoint, point)
};

// A player's own country and place in it.
struct MyCountry {
    CountryRecord country;
    CountryMember member;
    RECORD(country, member)
};
