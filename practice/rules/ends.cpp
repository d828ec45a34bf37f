#include "ends.h"

#include "Census.h"
#include "Luoyang.h"
#include "Match.h"
#include "awards.h"
#include "chests.h"
#include "contest.h"
#include "festival.h"
#include "game/store/formulas/luoyang.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "marches.h"
#include "practice/Army.h"
#include "practice/RoomPurse.h"
#include "practice/World.h"
#include "practice/asText.h"
#include "sieges.h"
#include "tutorial.h"

namespace practice {
namespace {
constexpr int64_t years = 96;
enum { lastCityFell = 1, lastRivalSurrendered, timeRanOut };

// Ends the siege of a city that has changed hands; the attacker begins anew against its new owner.
void breakOff(Room& room, int cid) {
    auto& sieges = room.the<Sieges>().cities;
    const auto siege = sieges.find(cid);
    if (siege == sieges.end()) return;
    const auto march = *room.the<RoomMap>().marches.find(siege->second.march);
    sieges.erase(siege);
    auto city = *room.the<RoomMap>().cities.find(cid);
    city.battleId = 0;
    update(room, city);
    auto again = march;
    again.state = 0;
    again.ets = room.world.now() + 1;
    update(room, again);
}

// His soldiers go home; his generals wait for the next match.
void disband(Room& room, int64_t uid) {
    auto& map = room.the<RoomMap>();
    auto& census = room.the<Census>();
    auto& lord = room.world.player(uid);
    for (const auto& [id, march] : Table(map.marches)) {
        if (march.uid != uid) continue;
        if (march.state == MarchRecord::fighting) breakOff(room, march.tarcid);
        census.dismissed += march.totalNum;
        map.marches.erase(id);
        room.the<Formations>().marches.erase(id);
    }
    for (auto& [gid, general] : lord.the<Army>().generals) {
        census.dismissed += general.armynum;
        letWait(general);
    }
}

void release(Room& room, int64_t camp) {
    for (const auto& [cid, city] : Table(room.the<RoomMap>().cities)) {
        if (city.camp != camp) continue;
        breakOff(room, cid);
        if (const auto* shares = room.the<RoomMap>().garrisons.find(cid))
            for (const auto& [position, share] : *shares)
                room.the<Census>().dismissed += share.reserve + share.hurtArmy;
        give(room, cid, nobody);
    }
}

// The lord who took the latest city of each camp: if it gives up, he counts as its conqueror.
struct Conquerors {
    std::map<int64_t, int64_t> byCamp;
    RECORD(byCamp)
};

// All members of the victor's camp share in it.
void creditDefeat(Room& room, int64_t victor) {
    auto& map = room.the<RoomMap>();
    for (const auto& member : membersOf(map, map.roles.find(victor)->camp)) {
        ++map.roles.find(member.uid)->country;
        auto& lord = room.world.player(member.uid);
        if (!isWeekend(map.mode)) rewardDefeat(lord);
        collect(lord, Prop::power);
    }
}

void tellEnd(Room& room, const RoomRole& ended) {
    const auto& record = room.the<RoomRecord>();
    const auto& map = room.the<RoomMap>();
    if (!hasCamps(map.mode)) return room.push("Map@gameOver", Json{{"role", ended}, {"room", record}, {"flag", 0}});
    const auto& camp = *map.camps.find(ended.camp);
    room.push("Map@campOver", Json{{map.mode == GameMode::EMPEROR ? "role" : "camp", camp}, {"room", record}});
}

struct End {
    int state = Ending::playing;
    int64_t conqueror = 0;
    int lastCity = 0;

    bool stays() const { return state == Ending::won || state == Ending::wonWithAlly || state == Ending::timeOver; }
};

void writeDown(RoomRole& role, const End& end, int rank, int64_t now) {
    role.state = end.state;
    role.rank = rank;
    role.atker = end.conqueror;
    role.lastCity = end.lastCity;
    role.endTs = now;
}

// Returns his result with the new office, for him alone; the room's record keeps the old one.
RoomRole rewarded(Room& room, RoomRole& role, int held) {
    const int office = role.office;
    reward(room, role);
    role.city = std::max({role.city, held, 1});  // his first one counts, but brings nothing
    auto told = role;
    role.office = office;
    return told;
}

// The same for all its members.
void writeDown(RoomRole& camp, const RoomRole& member) {
    camp.state = member.state;
    camp.rank = member.rank;
    camp.atker = member.atker;
    camp.award = member.award;
    camp.killScore = member.killScore;
    camp.country = member.country;
    camp.city = member.city;
    camp.endTs = member.endTs;
}

void endFor(Room& room, int64_t camp, const End& end) {
    auto& map = room.the<RoomMap>();
    const int rank = end.state == Ending::won ? 1 : int(std::max<size_t>(campsLeft(room).size(), 2));
    const int held = citiesHeld(map, camp);
    RoomRole last;
    for (const auto& member : membersOf(map, camp)) {
        auto& role = *map.roles.find(member.uid);
        writeDown(role, end, rank, room.world.now());
        if (!end.stays()) disband(room, member.uid);
        last = rewarded(room, role, held);
    }
    if (auto* record = map.camps.find(camp)) writeDown(*record, last);
    if (!end.stays()) release(room, camp);
    if (!end.stays() && !hasCamps(map.mode)) part(room.world.player(camp));
    tellEnd(room, last);
}

// A camp keeps its cities as long as it has a member who plays: this one gets them when the other leaves.
int64_t heirOf(const RoomMap& map, const RoomRole& leaving) {
    for (const auto& mate : membersOf(map, leaving.camp))
        if (mate.uid != leaving.uid && mate.state == Ending::playing) return mate.uid;
    return 0;
}

void leaveToMates(Room& room, const RoomRole& leaving, int64_t heir) {
    auto& map = room.the<RoomMap>();
    disband(room, leaving.uid);
    for (const auto& [cid, before] : Table(map.cities)) {
        if (auto* share = garrisonOf(room, cid, leaving.uid)) {
            breakOff(room, cid);
            room.the<Census>().dismissed += std::exchange(share->reserve, {}) + std::exchange(share->hurtArmy, {});
            share->auto_ = 0;  // nobody is left who pays for its works
            updateGarrison(room, GarrisonRecord(*share));
        }
        if (before.uid != leaving.uid) continue;
        auto city = *map.cities.find(cid);  // there is no battle any more
        city.uid = heir;
        update(room, city);
    }
    map.roles.find(leaving.uid)->state = Ending::surrendered;
}

// The match is won once nobody is left but a lord and his ally.
void seeWhoIsLeft(Room& room, int loseType, int64_t lastLoser) {
    auto& map = room.the<RoomMap>();
    const auto left = campsLeft(room);
    auto& match = room.the<Match>();
    if (match.overTs || left.size() > 2) return;
    const bool allied =
        left.size() == 2 && !hasCamps(map.mode) && room.world.player(left[0]).role().alliance == left[1];
    if (left.size() == 2 && !allied) return;

    match.overTs = room.world.now();
    auto& record = room.the<RoomRecord>();
    record.loseType = loseType;
    record.lastLoser = lastLoser;
    if (allied) record.winner = asText(left);
    for (const auto camp : left) endFor(room, camp, {allied ? Ending::wonWithAlly : Ending::won});
}
}  // namespace

void part(Player& lord) {
    const auto isThere = [&lord](int64_t uid) { return lord.world.players.contains(uid); };
    for (const auto& offer : std::vector(lord.the<RoomPurse>().alliances))
        if (offer.state == AllianceRecord::offered && isThere(offer.owner) && isThere(offer.other))
            withdraw(lord, offer);
    const auto ally = std::exchange(lord.role().alliance, 0);
    lord.the<RoomPurse>().alliances.clear();
    if (!ally) return;
    auto& other = lord.world.player(ally);
    other.role().alliance = 0;
    other.the<RoomPurse>().alliances.clear();
}

bool plays(const RoomMap& map, int64_t uid) {
    const auto* role = map.roles.find(uid);
    return role && role->state == Ending::playing;
}

int citiesHeld(const RoomMap& map, int64_t camp) {
    return int(std::ranges::count_if(map.cities, [camp](const auto& entry) { return entry.second.camp == camp; }));
}

std::vector<int64_t> campsLeft(Room& room) {
    std::set<int64_t> left;
    for (const auto& [uid, role] : room.the<RoomMap>().roles)
        if (role.state == Ending::playing) left.insert(role.camp);
    return {left.begin(), left.end()};
}

void fellTo(Room& room, const RoomCityRecord& before, int64_t victor) {
    auto& map = room.the<RoomMap>();
    auto& role = *map.roles.find(victor);
    const int64_t camp = role.camp;
    const int held = citiesHeld(map, camp);
    for (const auto& member : membersOf(map, camp)) {
        auto& mate = *map.roles.find(member.uid);
        mate.city = std::max(mate.city, held);
    }
    if (map.mode == GameMode::LYC && typeOf(room, before.cid) == CityType::palace) {
        for (const auto other : campsLeft(room))
            if (other != camp) endFor(room, other, {Ending::lost, camp, before.cid});
        return seeWhoIsLeft(room, lastCityFell, before.camp);
    }
    if (hasFinishedTutorial(room, victor)) return seeWhoIsLeft(room, lastCityFell, nobody);
    if (before.uid == nobody) return;
    room.the<Conquerors>().byCamp[before.camp] = victor;
    if (citiesHeld(map, before.camp)) return;
    creditDefeat(room, victor);
    endFor(room, before.camp, {Ending::lost, hasCamps(map.mode) ? camp : victor, before.cid});
    seeWhoIsLeft(room, lastCityFell, before.camp);
}

void giveUp(Room& room, int64_t uid) {
    const auto& map = room.the<RoomMap>();
    if (!plays(map, uid)) return;
    const auto camp = map.roles.find(uid)->camp;
    const auto& conquerors = room.the<Conquerors>().byCamp;
    if (const auto victor = conquerors.find(camp); victor != conquerors.end() && plays(map, victor->second))
        creditDefeat(room, victor->second);
    endFor(room, camp, {Ending::surrendered});
    seeWhoIsLeft(room, lastRivalSurrendered, camp);
}

int64_t endTs(Room& room) {
    const bool luoyang = room.the<RoomMap>().mode == GameMode::LYC;
    return room.the<RoomRecord>().startTs + (luoyang ? yearsInLuoyang : years) * yearOf(room);
}

// The camp with the most cities wins. The weekend's contest has no winner then, and in Luoyang the siege decides.
void timeIsUp(Room& room) {
    if (room.the<Match>().overTs) return;
    auto& map = room.the<RoomMap>();
    const auto merit = [&](int64_t camp) {
        return map.mode == GameMode::LYC ? meritOf(room, camp) : std::pair<int64_t, int64_t>(citiesHeld(map, camp), 0);
    };
    auto left = campsLeft(room);
    std::ranges::stable_sort(left, std::greater(), merit);
    const auto ally = hasCamps(map.mode) || left.empty() ? 0 : room.world.player(left.front()).role().alliance;
    const bool draw = map.mode == GameMode::WGEMPEROR;
    for (size_t i = left.size(); i-- > (draw ? 0 : 1);)
        if (left[i] != ally) endFor(room, left[i], {Ending::timeOver});
    room.the<RoomRecord>().loseType = timeRanOut;
    seeWhoIsLeft(room, timeRanOut, 0);
}

void leaveMatch(Player& player) {
    auto& room = roomOf(player);
    auto& map = room.the<RoomMap>();
    if (plays(map, player.uid)) {
        const auto& known = *map.roles.find(player.uid);
        if (const auto heir = heirOf(map, known))
            leaveToMates(room, known, heir);
        else
            giveUp(room, player.uid);
    }
    if (map.mode == GameMode::EMPEROR) quitContest(player);
    part(player);
    goHome(player);
}

void goHome(Player& player) {
    for (auto& [gid, general] : player.the<Army>().generals) letWait(general);
    auto& role = player.role();
    role.rid = role.alliance = 0;
    role.mode = GameMode::CONTINE;
    role.camp = player.uid;
}

Json voteOf(Room& room, int64_t camp) {
    const auto& votes = room.the<Surrenders>().votes;
    const auto found = votes.find(camp);
    if (found == votes.end() || found->second.empty()) return {};
    return {{"surrender", asText(found->second)}, {"owner", found->second.front()}};
}
}  // namespace practice
