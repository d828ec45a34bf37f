#include "RoomMap.h"

#include <algorithm>

#include "Army.h"
#include "RoomPurse.h"
#include "Wardrobe.h"
#include "World.h"
#include "call.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/formulas/offices.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "game/store/records/nobody.h"
#include "game/store/records/scouts.h"
#include "rules/Census.h"
#include "rules/tutorial.h"
#include "tables.h"

namespace practice {
namespace {
constexpr size_t campSize = 3;

bool hasCamps(const RoomMap& map) { return practice::hasCamps(map.mode); }

// Flag colours, ordered so that those of the first lords are easy to tell apart.
constexpr int colors[] = {12, 2,  5,  8, 23, 3, 34, 39, 32, 18, 26, 6,  14, 1,  20, 28, 22, 16, 11, 13,
                          27, 40, 31, 4, 21, 9, 38, 15, 36, 19, 17, 10, 35, 24, 7,  30, 29, 37, 33, 25};

int homeOf(const RoomMap& map, int64_t camp) {
    for (const auto& [cid, city] : map.cities)
        if (city.camp == camp) return cid;
    return 0;
}

void found(RoomMap& map, int64_t camp, const std::string& uname) {
    map.camps.update({{"camp", camp}, {"uname", uname}, {"color", camp}});
}

// The camp that still has a place, or a new one.
int64_t openCamp(RoomMap& map, const RoleRecord& lord) {
    for (const auto& [camp, record] : map.camps)
        if (homeOf(map, camp) && membersOf(map, camp).size() < campSize) return camp;
    if (!freeMainCity(map)) refuse("房間已滿");
    const auto camp = int64_t(map.camps.size()) + 1;
    found(map, camp, lord.uname);
    return camp;
}

// How far the nearest lord is.
double solitude(const RoomMap& map, const CfgCity& city) {
    double nearest = 1e6;
    for (const auto& [cid, held] : map.cities)
        if (const auto& other = *citiesOf(map).find(cid); held.uid != nobody)
            nearest = std::min(nearest, std::hypot(other.x - city.x, other.y - city.y));
    return nearest;
}

// As far from all lords as possible, so that each has room to grow. The last camps of the contest begin in townships.
int loneliest(const RoomMap& map) {
    const int type = freeMainCity(map) || map.mode != GameMode::EMPEROR ? CityType::mainCity : CityType::township;
    int best = 0;
    double farthest = 0;
    for (const auto& [cid, city] : citiesOf(map)) {
        if (city.type != type || map.cities.find(cid)->uid != nobody) continue;
        if (const double distance = solitude(map, city); distance > farthest) farthest = distance, best = cid;
    }
    return best;
}

// In another part of the country than the match before.
int homeOfMatch(const RoomMap& map, int matchesBefore) {
    constexpr int apart = 13;
    std::vector<int> homes;
    for (const auto& [cid, city] : citiesOf(map))
        if (city.type == CityType::mainCity) homes.push_back(cid);
    return homes[apart * matchesBefore % homes.size()];
}

// At another edge of the country than the match before. The tutorial was none of these.
int edgeOfMatch(RoomMap map, int matchesBefore) {
    constexpr int edges = 4;
    int home = loneliest(map);
    for (int before = std::max(matchesBefore - 1, 0) % edges; before; --before) {
        map.cities.find(home)->uid = home;  // as if it were taken
        home = loneliest(map);
    }
    return home;
}

// The tutorial always begins in the same city. Beginners start at the edge of the country, where few can attack them.
int homeForNext(Room& room, const RoleRecord& lord) {
    const auto& map = room.the<RoomMap>();
    if (isTutorial(room) && map.cities.find(tutorialRoom::home)->uid == nobody) return tutorialRoom::home;
    if (map.mode == GameMode::LYC) return freeMainCity(map);  // where a camp stays together
    const bool learns = lord.office < offices::arms;
    if (map.roles.size()) return loneliest(map);
    return learns ? edgeOfMatch(map, lord.gameTimes) : homeOfMatch(map, lord.gameTimes);
}

// The quarter of the country: northwest, southwest, southeast, northeast.
int areaOf(const CfgCity& city) {
    constexpr int middleX = 2500, middleY = 1500;
    const bool west = city.x<middleX, north = city.y> middleY;
    return west ? (north ? 1 : 2) : (north ? 4 : 3);
}

std::vector<Player*> partyOf(std::vector<Player*> players, int64_t uid) {
    std::erase_if(players, [uid](Player* player) { return !isParty(*player, uid); });
    return players;
}

// Each member of a camp has soldiers in its cities; a main city of Luoyang is held by one.
bool isShared(const RoomMap& map, int cid) {
    return map.mode != GameMode::LYC || tables().cfg_luoyang_city.find(cid)->type != CityType::mainCity;
}

void garrison(Room& room, int cid, int position) {
    const auto uid = room.the<RoomMap>().cities.find(cid)->uid;
    updateGarrison(room, {.cid = cid, .rid = room.rid, .uid = uid, .pos = position});
}

void tell(Room& room, int64_t uid, const std::string& handler, const auto& data) {
    for (auto* player : partyOf(room.listeners(), uid)) player->push(handler, data);
}
}  // namespace

std::vector<RoomRole> membersOf(const RoomMap& map, int64_t camp) {
    std::vector<RoomRole> members;
    for (const auto& [uid, role] : map.roles)
        if (role.camp == camp) members.push_back(role);
    return members;
}

const Table<&CfgCity::cid>& citiesOf(const RoomMap& map) {
    return map.mode == GameMode::LYC ? tables().cfg_luoyang_city : tables().cfg_city;
}

int freeMainCity(const RoomMap& map) {
    for (const auto& [cid, city] : citiesOf(map))
        if (city.type == CityType::mainCity && map.cities.find(cid)->uid == nobody) return cid;
    return 0;
}

int typeOf(Room& room, int cid) { return citiesOf(room.the<RoomMap>()).find(cid)->type; }

Room& openRoom(World& world, int mode, int type) {
    auto& room = world.addRoom();
    auto& record = room.the<RoomRecord>();
    record.type = type;
    record.createTs = record.startTs = world.now();
    auto& map = room.the<RoomMap>();
    map.mode = mode;
    for (const auto& [cid, city] : mode == GameMode::LYC ? tables().cfg_luoyang_city : tables().cfg_city)
        map.cities.update({{"cid", cid}, {"rid", room.rid}, {"uid", nobody}, {"camp", nobody}, {"level", 1}});
    return room;
}

Room& roomOf(Player& player) {
    const auto played = player.role().rid;
    return player.world.room(played ? played : player.the<RoomPurse>().watched);
}

Room& seenBy(Player& player) {
    const auto watched = player.the<RoomPurse>().watched;
    return watched ? player.world.room(watched) : roomOf(player);
}

// The player himself learns of it when he loads the room.
void enter(Room& room, Player& player, const std::optional<Seat>& seat) {
    auto& map = room.the<RoomMap>();
    auto lord = player.role();
    lord.rid = room.rid;
    lord.mode = map.mode;
    lord.alliance = 0;
    if (seat && !map.camps.find(seat->camp)) found(map, seat->camp, seat->uname);
    lord.camp = seat ? seat->camp : hasCamps(map) ? openCamp(map, lord) : lord.uid;

    auto role = from<RoomRole>(lord);
    role.position = seat ? seat->position : hasCamps(map) ? int(membersOf(map, lord.camp).size()) + 1 : 0;
    role.color = colors[map.roles.size() % std::size(colors)];
    role.joinTs = player.world.now();
    role.outward = player.the<Wardrobe>().city;
    const bool ownCity = !hasCamps(map) || map.mode == GameMode::LYC || !homeOf(map, lord.camp);
    const int home = ownCity ? homeForNext(room, player.role()) : homeOf(map, lord.camp);
    if (!home) refuse("房間已滿");
    role.area = areaOf(*citiesOf(map).find(home));
    map.roles.add(role);

    if (hasCamps(map))
        room.push("Map@newCamp", {{"role", membersOf(map, lord.camp)},
                                  {"camp", *map.camps.find(lord.camp)},
                                  {"city", *map.cities.find(home)}});
    else
        room.push("Map@newRole", {{"role", role}, {"city", *map.cities.find(home)}});
    if (ownCity) give(room, home, lord.uid);
    for (const auto& [cid, city] : map.cities)
        if (city.camp == lord.camp && isShared(map, cid)) garrison(room, cid, role.position);

    const auto* rules = tables().cfg_room.find(map.mode, room.the<RoomRecord>().type);
    if (rules) {
        map.garrisons.find(home, role.position)->reserve += rules->reserve;
        room.the<Census>().raised += rules->reserve;
    }
    player.the<RoomPurse>() = from<RoomPurse>(rules ? Json{{"coin", rules->coin}, {"food", rules->food}} : Json());
    for (auto& [gid, general] : player.the<Army>().generals) letWait(general);
    player.role() = lord;
}

// Watchers belong to no party.
bool isParty(Player& player, int64_t uid) {
    if (!player.role().rid) return false;
    const auto& roles = player.world.room(player.role().rid).the<RoomMap>().roles;
    const auto* role = roles.find(player.uid);
    const auto* other = roles.find(uid);
    return player.role().alliance == uid || (role && other && role->camp == other->camp);
}

RoomCityRecord& ownCity(Player& player, int cid) {
    auto* city = roomOf(player).the<RoomMap>().cities.find(cid);
    const auto* role = roomOf(player).the<RoomMap>().roles.find(player.uid);
    if (!city || !role || city->camp != role->camp) refuse("這不是您的城池");
    return *city;
}

GarrisonRecord* garrisonOf(Room& room, int cid, int64_t uid) {
    auto& map = room.the<RoomMap>();
    const auto* role = map.roles.find(uid);
    const auto* city = map.cities.find(cid);
    return role && city && city->camp == role->camp ? map.garrisons.find(cid, role->position) : nullptr;
}

std::vector<GeneralRecord*> standingIn(Player& player, int cid) {
    return ::standingIn(cid, player.the<Army>().generals);
}

void give(Room& room, int cid, int64_t uid) {
    auto& map = room.the<RoomMap>();
    const auto* lord = map.roles.find(uid);
    map.garrisons.erase(cid);
    map.governments.erase(cid);
    auto city = *map.cities.find(cid);
    city.uid = lord ? uid : nobody;
    city.camp = lord ? lord->camp : nobody;
    update(room, city);
    if (!lord) return;
    if (!isShared(map, cid)) return garrison(room, cid, lord->position);
    for (const auto& member : membersOf(map, lord->camp)) garrison(room, cid, member.position);
}

void update(Room& room, const RoomCityRecord& city) {
    room.the<RoomMap>().cities.add(city);
    room.push("Map@upCity", city);
}

void updateGarrison(Room& room, const GarrisonRecord& garrison) {
    room.the<RoomMap>().garrisons.add(garrison);
    tell(room, garrison.uid, "Map@roleCity", garrison);
}

void tellGarrisons(Room& room) {
    for (auto* player : room.listeners()) {
        if (!player->role().rid) continue;
        std::vector<GarrisonRecord> known;
        for (const auto& [cid, shares] : room.the<RoomMap>().garrisons)
            for (const auto& [position, share] : shares)
                if (isParty(*player, share.uid)) known.push_back(share);
        player->push("Map@roleCitys", known);
    }
}

void update(Room& room, const MarchRecord& march) {
    auto& marches = room.the<RoomMap>().marches;
    const bool known = marches.find(march.id);
    marches.add(march);
    room.push(known ? "Map@updateTeam" : "Map@expedition", march);
}

void end(Room& room, const MarchRecord& march) {
    room.the<RoomMap>().marches.erase(march.id);
    room.push("Map@delTeam", march);
}

// Only the latest report on each city is kept.
void update(Room& room, const ScoutRecord& scout) {
    for (auto* player : partyOf(room.players(), scout.uid)) {
        auto& scouts = player->the<RoomPurse>().scouts;
        for (const auto& [id, known] : Table(scouts))
            if (known.tarcid == scout.tarcid) scouts.erase(id);
        scouts.add(scout);
        if (player->uid == scout.uid)
            player->push("Map@detect", scout);
        else
            player->push("Map@AllianceDetect", Json::array({scout}));
    }
}

void update(Room& room, const AllianceRecord& alliance) {
    auto &owner = room.world.player(alliance.owner), &other = room.world.player(alliance.other);
    const bool concluded = alliance.state == AllianceRecord::concluded;
    if (concluded)
        for (auto* side : {&owner, &other}) {
            for (const auto& offer : std::vector(side->the<RoomPurse>().alliances))
                if (offer.id != alliance.id) withdraw(*side, offer);
            side->the<RoomPurse>().alliances.clear();
            side->role().alliance = side == &owner ? other.uid : owner.uid;
        }
    for (auto* side : {&owner, &other}) side->the<RoomPurse>().alliances.push_back(alliance);
    if (concluded) owner.push("Alliance@applyAlly", alliance);
    other.push("Alliance@applyAlly", alliance);
}

// Only the other side is told. When the one who made the offer takes it back, the push doesn't name the other.
void withdraw(Player& by, const AllianceRecord& offer) {
    for (const auto uid : {offer.owner, offer.other})
        std::erase_if(by.world.player(uid).the<RoomPurse>().alliances,
                      [&](const auto& known) { return known.id == offer.id; });
    auto news = offer;
    news.state = AllianceRecord::over;
    if (by.uid == offer.owner) news.other = 0;
    by.world.player(by.uid == offer.owner ? offer.other : offer.owner).push("Alliance@applyAlly", news);
}

void endAlliance(Player& player) {
    auto& ally = player.world.player(player.role().alliance);
    for (auto* side : {&player, &ally}) {
        side->role().alliance = 0;
        side->the<RoomPurse>().alliances.clear();
        side->push("Alliance@abolishAlli", true);
    }
}

void update(Player& player, const GeneralRecord& general, bool battle) {
    auto& known = *player.the<Army>().generals.find(general.gid);
    const bool here = general.cid && (general.armynum || !known.cid);  // otherwise the soldiers stay where he was
    const int cid = here ? general.cid : known.cid, back = known.armynum - general.armynum;
    known = general;
    if (!player.role().rid) return player.push("Map@upGeneral", Json::array({general}));

    auto& room = player.world.room(player.role().rid);
    auto& map = room.the<RoomMap>();
    tell(room, player.uid, battle ? "Map@upBGeneral" : "Map@upGeneral", std::vector{general});
    auto* garrison = map.garrisons.find(cid, map.roles.find(player.uid)->position);
    if (!garrison || battle || !back) return;
    garrison->reserve += back;
    if (&seenBy(player) == &room) player.push("Map@roleCity", *garrison);  // the others work it out
}
}  // namespace practice
