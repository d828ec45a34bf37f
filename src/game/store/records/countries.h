#pragma once
#include "core/records.h"

struct CountryRecord {
    enum { empire = 1, kingdom };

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
    enum { ruler = 1, minister, citizen, consort };

    int64_t uid = 0;
    std::string uname;
    int position = 0;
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

// Somebody has left his country; a ruler leaves it to the one named.
struct CountryDeparture {
    int64_t country = 0, uid = 0;
    int position = 0;
    std::string uname;
    RECORD(country, uid, position, uname)
};

// An application to a country, or a country's invitation to a player.
struct CountryApplicant {
    int64_t uid = 0;
    std::string uname;
    int64_t country = 0;
    std::string msg;
    RECORD(uid, uname, country, msg)
};
struct CountryInvitation {
    int64_t country = 0;
    RECORD(country)
};

// ---- What is said of an emperor

struct TagCount {
    int tag = 0;    // of `cfg_country_tag`
    int count = 0;  // of those who say so
    RECORD(tag, count)
};

struct PastEmperor {
    int64_t uid = 0;
    std::string uname;
    int64_t ts = 0;  // when his reign began
    std::vector<TagCount> tag;
    RECORD(uid, uname, ts, tag)
};

struct EmperorTags {
    int64_t kingId = 0;
    std::vector<int> myTag;  // what the player says
    std::vector<TagCount> kingTag;
    RECORD(kingId, myTag, kingTag)
};

// ---- The harem

struct Consort {
    int64_t uid = 0;
    std::string uname;
    int force = 1;
    int play = 0;  // how often she was summoned
    RECORD(uid, uname, force, play)
};

struct Harem {
    std::vector<Consort> info;
    int playnum = 0, dismiss = 0;  // summoned and deposed today
    RECORD(info, playnum, dismiss)
};

struct ConsortEvent {
    int64_t createTs = 0;
    std::string uname;
    int eventid = 0;  // of `cfg_concubine`
    RECORD(createTs, uname, eventid)
};

// ---- What a country works for together

struct CountryTask {
    int times = 0;
    int complete = 0;
    int64_t receiveTs = 0;  // 0 until its reward was fetched
    RECORD(times, complete, receiveTs)
};

struct CountryAffairs {
    std::string notice;  // the ruler's
    int64_t endTs = 0;
    std::vector<CountryTask> tasks;
    RECORD(notice, endTs, tasks)
};
