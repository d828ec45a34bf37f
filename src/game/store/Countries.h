#pragma once
#include <map>
#include <set>

#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "records/countries.h"

// What the player knows of the countries, and of their own from within. Replies and pushes tell the same things, in
// any order and sometimes twice: each counts once.
class Countries {
public:
    std::vector<CountryRecord> all;
    std::vector<PastEmperor> emperors;                    // from the first one on
    std::map<int64_t, std::vector<TagCount>> reputation;  // of an emperor, who may not be listed yet
    CountryApplicant applied;                    // the player's own application; without a country there is none
    std::vector<CountryInvitation> invitations;  // countries that want the player

    MyCountry mine;  // without an id the player has none
    std::vector<CountryMember> members;
    std::vector<CountryApplicant> applicants;

    CountryAffairs affairs;  // the player's country's
    Harem harem;             // the reigning emperor's

    bool newInvitation = false, newApplicant = false;  // the player hasn't looked at it yet

    bool belongs() const { return mine.country.id != 0; }
    const CountryRecord* empire() const;  // nullptr if nobody reigns
    bool invites(int64_t country) const;
    std::vector<CountryMember> membersAt(int position) const;
    const CountryMember* member(int64_t uid) const;

    bool isConsort(int64_t uid) const;

    void initAll(const Json& reply);       // "Country@getCountryList"
    void initEmperors(const Json& reply);  // "Country@getKingList"
    void initMine(const Json& reply);      // "Country@getMyCountry"
    void initMembers(const Json& reply);   // "Country@getMember"
    void initHarem(const Json& reply);     // "Country@getConcubines"

    void rule(const CountryRecord& founded);    // the player has a country of his own
    void join(const MyCountry& joined);         // the player, who hears the country's channel from now on
    void leave(const std::string& heir = "");   // the player; a king names who follows him
    void welcome(CountryMember citizen);        // somebody has joined the player's country
    void depart(const CountryDeparture& gone);  // somebody has left a country
    void fall(const std::string& country);
    void appoint(int64_t uid, int position);  // a member goes to the end of those in that position
    void givePoints(int64_t uid, int points);
    void judge(int64_t emperor, const std::vector<TagCount>& tally);
    void setLimits(int office, int level);  // for those who want to join
    void forgetConsort(int64_t uid);

    void apply(const CountryApplicant& applicant);
    void forgetApplicant(int64_t uid);
    void invite(const CountryInvitation& invitation);
    void forgetInvitation(int64_t country);

private:
    template <class Act>
    void change(int64_t country, Act act);
    void settleIn(const MyCountry& country);  // what others offer doesn't matter any more

    std::set<std::pair<int64_t, int64_t>> departed;  // country and player
    LatestNews moved;                                // the player, into a country or out of it
};

// Any of it.
struct CountriesChanged {};
struct NewReign {};  // it has changed all of them: the server knows how
