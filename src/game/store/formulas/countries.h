#pragma once
#include "game/store/records/countries.h"

// The rules of countries, for the screens and for the practice server alike.
namespace countries {
constexpr int lowestMinister = 3;
constexpr int pointsOfReign = 500, pointsOfMember = 200;  // that the emperor gives, in all and to one member
constexpr int mostSummons = 2, mostTags = 3, mostConsorts = 4;
constexpr int soulsOfTask = 200;

// As many characters as these may have.
constexpr int longestMessage = 14, longestNotice = 60, longestName = 6;

inline bool admitsOffice(const CountryRecord& country, int office) {
    return !country.officeLimit || office > country.officeLimit;
}
inline bool admitsLevel(const CountryRecord& country, int level) {
    return !country.levelLimit || level > country.levelLimit;
}
inline bool isFull(const CountryRecord& country) { return country.people >= country.peopleMax; }

constexpr int opposite(int tag) { return tag % 2 ? tag + 1 : tag - 1; }
int mostGiven(const std::vector<TagCount>& tally);  // the first of them; 0 if nobody has said anything

// How a consort is called: by her name without the family's.
std::string shortName(const std::string& uname);

// Whether a typed name or message holds signs that are refused.
bool hasRefusedSigns(const std::string& text);

void count(CountryRecord& country, int position, int by);  // members who came, or went
void leave(CountryRecord& country, const CountryDeparture& gone);
}  // namespace countries
