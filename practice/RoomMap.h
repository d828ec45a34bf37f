#pragma once
#include "Player.h"
#include "Room.h"
#include "game/store/records/GameMode.h"
#include "game/store/records/cities.h"
#include "game/store/records/marches.h"
#include "game/store/records/rooms.h"
#include "modes.h"
#include "tables/CityType.h"
#include "tables/cities.h"

struct AllianceRecord;
struct GeneralRecord;
struct GovernmentEvent;
struct ScoutRecord;

namespace practice {
// What is on a room's map.
struct RoomMap {
    int mode = GameMode::NORMAL;
    RoleTable roles;
    CampTable camps;       // only in the camp modes
    CityTable cities;      // as everybody sees them
    ShareTable garrisons;  // as their owners do, in a camp each member his own
    MarchTable marches;
    std::map<int, std::vector<GovernmentEvent>> governments;  // by city
    RECORD(mode, roles, camps, cities, garrisons, marches, governments)
};
extern template RoomMap& Kept::the();

std::vector<RoomRole> membersOf(const RoomMap& map, int64_t camp);  // outside the camp modes one
const Table<&CfgCity::cid>& citiesOf(const RoomMap& map);           // as designers set them
int typeOf(Room& room, int cid);                                    // a `CityType`

// A match that nobody has joined: all its cities are free.
Room& openRoom(World& world, int mode, int type);
Room& roomOf(Player& player);          // where they play, or look on
Room& seenBy(Player& player);          // the room that they watch, or else the one where they play
int freeMainCity(const RoomMap& map);  // 0: all are taken

// A place in a camp that was given away before the match.
struct Seat {
    int64_t camp;
    int position;
    std::string uname;  // of the camp
};
// With a city of his own, or his camp's; refuses if there is no place.
void enter(Room& room, Player& player, const std::optional<Seat>& seat = {});

// Whether he may see what is the other's: they are allies, of one camp in the camp modes, or the same player.
bool isParty(Player& player, int64_t uid);

RoomCityRecord& ownCity(Player& player, int cid);                 // of his party; refuses any other
GarrisonRecord* garrisonOf(Room& room, int cid, int64_t uid);     // the soldiers that he has there, if any
std::vector<GeneralRecord*> standingIn(Player& player, int cid);  // his generals, by their places

// Each of these stores a change and pushes it to everybody concerned.
void give(Room& room, int cid, int64_t uid);  // a city changes hands; to `nobody` too
void update(Room& room, const RoomCityRecord& city);
void updateGarrison(Room& room, const GarrisonRecord& garrison);
void tellGarrisons(Room& room);  // all of them, after many have changed
void update(Room& room, const MarchRecord& march);
void end(Room& room, const MarchRecord& march);  // it has turned back; an arrival ends by the clock
void update(Room& room, const ScoutRecord& scout);
void update(Room& room, const AllianceRecord& alliance);
void withdraw(Player& by, const AllianceRecord& offer);  // an offer of his own, or to him
void endAlliance(Player& player);
// A general takes his soldiers from the garrison where he stands, and leaves them there, unless he lost them in a
// battle.
void update(Player& player, const GeneralRecord& general, bool battle = false);
}  // namespace practice
