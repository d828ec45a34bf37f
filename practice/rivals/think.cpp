#include "game/store/formulas/marching.h"
#include "practice/Army.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/rules/garrison.h"
#include "practice/rules/marches.h"
#include "practice/tables.h"
#include "rivals.h"
#include "talk.h"

namespace practice {
namespace {
constexpr int pauseFrom = 180, pauseTo = 420;  // seconds of the match between two thoughts
constexpr int fewSoldiers = 200;               // not worth a march

// What a rival sees when his turn comes.
class Turn {
public:
    Turn(Room& room, Player& lord) : room(room), map(room.the<RoomMap>()), lord(lord), dice(room.the<Dice>()) {
        for (const auto& [cid, city] : map.cities) {
            if (isOwn(cid)) own.push_back(cid);
            if (city.uid == -1) soldiers[cid] = tables().cfg_army.find(typeOf(room, cid) * 1000 + city.level)->armynum;
        }
        for (const auto& [cid, shares] : map.garrisons)
            for (const auto& [position, share] : shares) soldiers[cid] += share.reserve / 100;
        for (auto* other : room.players())
            for (const auto& [gid, general] : other->the<Army>().generals)
                if (!general.teamid && general.armynum) soldiers[general.cid] += general.armynum;
    }

    void take() {
        if (own.empty()) return;
        if (isBeaten()) return giveUp(room, lord.uid);
        develop();
        muster();
        if (!attack()) gather();
        meet(room, lord, int(own.size()));
    }

private:
    bool isOwn(int cid) const { return map.cities.find(cid)->camp == map.roles.find(lord.uid)->camp; }
    bool isFriendly(int cid) { return isParty(lord, map.cities.find(cid)->uid); }
    const std::vector<int>& neighbours(int cid) const { return citiesOf(map).find(cid)->relation; }

    bool isBorder(int cid) {
        return std::ranges::any_of(neighbours(cid), [this](int other) { return !isFriendly(other); });
    }

    int armyIn(int cid) const {
        int all = 0;
        for (const auto* general : standingIn(lord, cid)) all += general->armynum;
        return all;
    }

    // He may refuse to go on once he holds nothing but a city that anybody could take.
    bool isBeaten() {
        if (own.size() > 1 || hasCamps(map.mode) || dice.roll(4)) return false;
        const int cid = own.front();
        const bool old = room.world.now() - room.the<RoomRecord>().startTs > lasting(room, 7200);
        return old && soldiers[cid] < fewSoldiers;
    }

    // A bit of everything, and the cities look after themselves from there on.
    void develop() {
        const int cid = own[size_t(dice.roll(int(own.size())))];
        auto& buildings = room.the<Buildings>().cities[cid];
        if (typeOf(room, cid) > mainCity || map.mode == GameMode::LYC) return;
        const auto price = tables().cfg_building.find(10'000)->costMoney;
        for (int position = int(buildings.size()) + 1; position <= buildingPlaces; ++position)
            if (lord.the<RoomPurse>().coin > 10 * price)
                attempt([&] { construct(lord, cid, 1 + position % 3, position); });
        if (auto* share = garrisonOf(room, cid, lord.uid); share && !share->auto_) {
            share->auto_ = share->autoArmy = 1;
            share->autoNum = 80;
        }
        const auto* hall = tables().cfg_city_level.find(typeOf(room, cid) * 1000 + map.cities.find(cid)->level);
        if (hall && lord.the<RoomPurse>().coin > 3 * hall->costMoney) attempt([&] { upgradeHall(lord, cid); });
    }

    // Who has lost his soldiers gets new ones where most of them wait.
    void muster() {
        for (const int cid : own) {
            if (map.cities.find(cid)->battleId) continue;
            std::vector<int> standing;
            for (const auto* general : standingIn(lord, cid)) standing.push_back(general->gid);
            attempt([&] { leadAll(lord, cid, standing); });
        }
        for (const auto& [gid, general] : lord.the<Army>().generals) {
            if (general.cid || general.teamid) continue;
            const int cid = fullest();
            if (!cid) return;
            attempt([&, chosen = gid] { leadAll(lord, cid, {chosen}); });
        }
    }

    int fullest() {
        int best = 0, most = fewSoldiers;
        for (const int cid : own) {
            const auto* share = garrisonOf(room, cid, lord.uid);
            if (!share || map.cities.find(cid)->battleId || standingIn(lord, cid).size() >= 9) continue;
            const int there =
                map.mode == GameMode::LYC && typeOf(room, cid) == mainCity ? 1'000'000 : share->reserve / 100;
            if (there > most) most = there, best = cid;
        }
        return best;
    }

    bool attack() {
        int from = 0, to = 0;
        double best = 0;
        for (const int cid : own) {
            const int army = map.cities.find(cid)->battleId ? 0 : armyIn(cid);
            if (army < fewSoldiers) continue;
            for (const int target : neighbours(cid)) {
                if (isFriendly(target) || isTargeted(target)) continue;
                const auto victim = map.cities.find(target)->uid;
                const double needed = double(soldiers[target]) * caution(victim);
                if (army < needed) continue;
                const double worth =
                    (typeOf(room, target) == mainCity ? 3 : 1) * (victim == -1 ? 1 : 2) / (needed + 300);
                if (worth > best) best = worth, from = cid, to = target;
            }
        }
        return from && attempt([&] { march(lord, from, to, formationIn(from)); });
    }

    // Players are left in peace for longer than other rivals.
    double caution(int64_t victim) {
        const double own = lord.the<Rival>().caution;
        return victim >= World::firstId ? own * 1.6 : own;
    }

    bool isTargeted(int cid) const {
        return std::ranges::any_of(
            map.marches, [&](const auto& entry) { return entry.second.tarcid == cid && entry.second.uid == lord.uid; });
    }

    std::vector<int> formationIn(int cid) {
        auto standing = standingIn(lord, cid);
        std::erase_if(standing, [](const auto* general) { return !general->armynum; });
        std::ranges::stable_sort(standing, std::greater(), [](const auto* general) { return general->armynum; });
        std::vector<int> formation(9);
        for (size_t i = 0; i < std::min(standing.size(), formation.size()); ++i) formation[i] = standing[i]->gid;
        return formation;
    }

    // Armies and soldiers far from any border go to the nearest.
    void gather() {
        for (const int cid : own) {
            if (isBorder(cid) || map.cities.find(cid)->battleId) continue;
            const auto* share = garrisonOf(room, cid, lord.uid);
            const bool army = armyIn(cid) >= fewSoldiers;
            if (!army && (!share || share->reserve / 100 < fewSoldiers)) continue;
            for (const auto& way :
                 marching::reach(citiesOf(map), cid, [this](int other) { return isFriendly(other); })) {
                if (!isOwn(way.cid) || !isBorder(way.cid)) continue;
                if (army) attempt([&] { march(lord, cid, way.cid, formationIn(cid)); });
                if (share && share->reserve / 100 >= fewSoldiers)
                    attempt([&] { carry(lord, cid, way.cid, share->reserve / 100); });
                break;
            }
        }
    }

    // The rules may say no.
    bool attempt(const std::function<void()>& act) {
        try {
            act();
            return true;
        } catch (const Refusal&) {
            return false;
        }
    }

    Room& room;
    RoomMap& map;
    Player& lord;
    Dice& dice;
    std::vector<int> own;
    std::map<int, int> soldiers;  // that defend each city
};
}  // namespace

void act(Room& room) {
    const auto now = room.world.now();
    for (auto* lord : room.players()) {
        if (lord->uid >= World::firstId || !plays(room.the<RoomMap>(), lord->uid)) continue;
        auto& rival = lord->the<Rival>();
        if (rival.nextTs > now) continue;
        rival.nextTs = after(room, pauseFrom + room.the<Dice>().roll(pauseTo - pauseFrom));
        Turn(room, *lord).take();
    }
}
}  // namespace practice
