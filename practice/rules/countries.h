#pragma once
#include "game/store/formulas/countries.h"
#include "practice/Player.h"
#include "practice/rules/chat.h"

namespace practice {
// An emperor of a country, with what everybody says of him.
struct Reign {
    int64_t uid = 0;
    std::string uname;
    int64_t ts = 0;
    std::vector<TagCount> tally;
    std::map<int64_t, std::vector<int>> opinions;  // tags, by player
    RECORD(uid, uname, ts, tally, opinions)
};

struct Palace {
    Harem harem;
    int64_t day = 0;  // on which the emperor has summoned and deposed
    std::vector<ConsortEvent> events;
    std::vector<int64_t> fled;  // who have paid for it: only the next emperor may raise them
    RECORD(harem, day, events, fled)
};

// The affairs of a week.
struct Affairs {
    int64_t week = 0;
    std::vector<int64_t> rewarded;  // players
    RECORD(week, rewarded)
};

struct Realm {
    CountryRecord country;
    std::vector<CountryMember> members;
    std::vector<CountryApplicant> applicants;
    std::vector<int64_t> invited;
    std::vector<Reign> reigns;
    Palace palace;
    Affairs affairs;
    std::string notice;
    Said said;
    RECORD(country, members, applicants, invited, reigns, palace, affairs, notice, said)

    CountryMember* member(int64_t uid);
    int count(int position) const;
};

struct Realms {
    std::map<int64_t, Realm> all;
    RECORD(all)
};
std::map<int64_t, Realm>& realmsOf(World& world);  // with those that have always been there
Realm* empireOf(World& world);                     // nullptr if nobody reigns
Realm* realmOf(Player& player);                    // nullptr if he has none
Realm& ownRealm(Player& player);                   // refuses if he has none
bool reigns(Realm& realm, int64_t uid);            // as the emperor
Realm& realm(World& world, int64_t id);            // refuses if there is none

// As they are now: members rise, and come and go.
CountryRecord describe(World& world, const Realm& realm);
CountryMember describe(World& world, const CountryMember& member);
Json pairOf(Player& player);  // his country and his place in it

std::vector<Player*> lordsOf(World& world, const Realm& realm, int lowest = CountryMember::consort);
void tellOfficers(World& world, const Realm& realm, const std::string& handler, const Json& data);

CountryMember& join(Realm& realm, Player& player);  // refuses if it is full
// The ruler's throne goes to one of his cabinet.
void leaveCountry(Player& player, int64_t heir = 0);
void withdraw(Player& player);  // what he has applied for

Realm& found(Player& ruler, const std::string& name);
void grow(Realm& realm);  // by some seats and citizens

// From now on he is the emperor, and his country the first. All others lose a seat of their cabinets, and fall with
// the last.
void enthrone(Player& emperor);
}  // namespace practice
