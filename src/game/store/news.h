#pragma once
#include <cstdint>
#include <string>

struct BattleReportRecord;
struct MarchRecord;
struct Production;
struct RoomRecord;
struct RoomRole;

// What the store tells the screens after a change. Each screen listens only to what it draws.

// ---- The player

struct PlayerChanged {};  // his record
struct LevelRisen {
    int level;
};
struct OfficeChanged {};
struct MembershipChanged {};
struct GeneralChanged {  // one of the player's own
    int gid;
};
struct TasksChanged {};
struct NewDay {};        // what is given once a day waits again
struct AnotherPlays {};  // another account, or on another server

// ---- The room

struct CityChanged {  // what everybody sees of it
    int cid;
};
struct GarrisonChanged {  // what only its party knows
    int cid;
};
struct CityYields {  // the one that the player is in; without its war flag
    int cid;
    const Production& inAnHour;
};
struct AffairsChanged {  // whether something there has to be decided
    int cid;
};
struct LordJoined {
    const RoomRole& lord;
};
struct CampJoined {
    const RoomRole& camp;
};
struct MarchChanged {
    const MarchRecord& march;
    bool isNew = false;
};
struct MarchEnded {  // it is back, or has arrived
    const MarchRecord& march;
};
struct Scouted {
    int cid;
};
struct BattleStarted {
    int cid;
    int64_t battleId;
};
struct BattleEnded {
    const BattleReportRecord& report;
    bool mine;  // the player or his camp fought in it
};
struct ReportsRead {  // of the player's battles
    bool all;
};
struct GameOver {  // for a lord, in the camp modes for his camp: `state`, `rank` and `atker` tell how
    const RoomRole& who;
    const RoomRecord& room;
    bool whiteFlag = false;  // he gave up before he had to
    bool mine = false;
};
struct AllianceChanged {};
struct RoomFound {  // the server has a place for the player
    const Json& assignment;
};

// ---- What waits for the player somewhere

struct FriendsNews {};
struct TeamInvitation {};
struct CountryApplication {};
struct CountryOffer {};
struct ActivityFinished {  // something of it can be fetched now
    int id = 0;
};
struct OneChargeFinished {};
struct AchievementCompleted {};
struct OffersChanged {};
struct ChestsChanged {};
struct ServiceAnswered {
    bool unread;
};
// Something is free again from a time on, or there is something new in the black market.
struct FreeAgain {
    enum What { shop, tactics, recruit, market } what;
    int64_t since;
};

// ---- What is said

struct Broadcast {
    std::string text;
    int cid = 0;  // where it happened; the map goes there at a tap
};

// ---- The client itself

struct StepDone {};  // told after all that the tutorial may wait for
struct Restart {};   // the game begins anew, as after another choice of language
struct CloudsChosen {
    bool on;
};
