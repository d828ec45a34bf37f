#include "game/store/formulas/marching.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "memories.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/RoomPurse.h"
#include "practice/battles/archive.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Census.h"
#include "practice/rules/Luoyang.h"
#include "practice/rules/Match.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"
#include "practice/rules/garrison.h"
#include "practice/rules/marches.h"
#include "practice/tables.h"
#include "race.h"
#include "rivals.h"
#include "talk.h"
#include "thoughts.h"

namespace practice {
namespace {
constexpr int pauseFrom = 1500, pauseTo = 3000;  // seconds of the match between two thoughts
constexpr int opening = 2;                       // hours in which nobody hurries
constexpr int mostBuildings = 4;                 // in a city; careful lords build half as many more
constexpr int fewSoldiers = 200;                 // not worth a march
constexpr double unled = 0.7;                    // what a soldier without a general is worth in a battle
constexpr int oldWar = 12;                       // hours after which nobody is spared any more
constexpr int lastLesson = 3;                    // the office until which players are beginners
constexpr double quickerInCamps = 3.5;           // times: there are more of them, and fewer at the end
constexpr double quickerInLuoyang = 42;          // it is over within the hour

// What a rival sees when his turn comes.
class Turn {
public:
    Turn(Room& room, Player& lord) : room(room), map(room.the<RoomMap>()), lord(lord), dice(room.the<Dice>()) {
        for (const auto& [cid, city] : map.cities) {
            if (isOwn(cid)) own.push_back(cid);
            if (city.uid == nobody)
                soldiers[cid] = int(tables().cfg_army.find(rowAtLevel(typeOf(room, cid), city.level))->armynum *
                                    room.the<Luoyang>().toughness);
        }
        for (const auto& [cid, shares] : map.garrisons)
            for (const auto& [position, share] : shares) soldiers[cid] += int(share.reserve.whole() * unled);
        for (auto* other : room.players())
            for (const auto& [gid, general] : other->the<Army>().generals)
                if (!general.teamid && general.armynum) soldiers[general.cid] += general.armynum;
        for (const auto camp : campsLeft(room)) strongest = std::max(strongest, citiesHeld(map, camp));
        for (const auto* other : room.players())
            if (learns(other->uid)) beginner = std::max(beginner, citiesHeld(map, map.roles.find(other->uid)->camp));
        for (const auto& battle : room.the<Reports>().reports) {
            if (!isTaken(battle)) continue;
            if (battle.duid == lord.uid) lost.insert(battle.dcid);
            if (battle.duid == lord.role().alliance) enemies.insert(battle.auid);
        }
        if (lord.the<Rival>().foe) enemies.insert(lord.the<Rival>().foe);
        if (character == Character::gambler) luck = 0.6 + dice.roll(9) / 10.;
    }

    void take() {
        if (own.empty()) return;
        const int held = std::exchange(lord.the<Rival>().held, int(own.size()));
        if (isOutrun(room, map.roles.find(lord.uid)->camp)) return giveUp(room, lord.uid);
        challenge();
        if (!hasPlayerAsAlly() && hasLostHeart()) {
            if (isBeaten(held)) return giveUp(room, lord.uid);
            if (!isLastFoe()) return holdOut();
        }
        develop();
        muster();
        const bool ambitious = lord.the<Rival>().goal || !dice.roll(3);
        if (!(ambitious && besiege(true)) && !attack() && !besiege(false)) gather();
        meet(room, lord, int(own.size()));
    }

private:
    bool learns(int64_t uid) const { return !isRival(uid) && map.roles.find(uid)->office <= lastLesson; }

    double hours() const { return hoursOfWar(room); }

    bool isOwn(int cid) const { return garrisonOf(room, cid, lord.uid); }
    bool isFriendly(int cid) { return isParty(lord, map.cities.find(cid)->uid); }
    const std::vector<int>& neighbours(int cid) const { return citiesOf(map).find(cid)->relation; }

    std::vector<marching::Reached> reach(int from) {
        return marching::reach(citiesOf(map), from, [this](int cid) { return isFriendly(cid); });
    }

    bool isBorder(int cid) {
        return std::ranges::any_of(neighbours(cid), [this](int other) { return !isFriendly(other); });
    }

    // They win together, so that his ally's strength is no reason to give up.
    bool hasPlayerAsAlly() const { return lord.role().alliance && !isRival(lord.role().alliance); }

    // Once the war has sorted out the weak, the strongest rival challenges a player who is his equal.
    void challenge() {
        constexpr int sortedOut = 8;  // hours
        auto& foe = lord.the<Rival>().foe;
        if (!plays(map, foe)) foe = 0;
        if (foe || map.mode != GameMode::NORMAL || hours() < sortedOut || lord.role().alliance) return;
        const int held = int(own.size());
        int64_t player = 0;
        int most = 0;
        for (auto* other : room.players()) {
            if (!plays(map, other->uid)) continue;
            const int others = citiesHeld(map, other->uid);
            if (isRival(other->uid) && (others > held || other->the<Rival>().foe)) return;
            if (!isRival(other->uid) && others > most) most = others, player = other->uid;
        }
        if (!player || most > 2 * held || held > 2 * most) return;
        foe = player;
        remark(lord, Topic::challenge, {map.roles.find(foe)->uname});
    }

    // Nobody else is left to fight the player, so he does until he is beaten.
    bool isLastFoe() { return lord.the<Rival>().foe && campsLeft(room).size() == 2; }

    // The longer the match has gone on, the sooner he sees that somebody else will win it. A challenger holds on
    // for longer, but not against a beginner.
    bool hasLostHeart() {
        constexpr int resolve = 2;  // hours
        const double passed = hours() - (lord.the<Rival>().foe && !beginner ? resolve : 0);
        const double hopeless = passed < 4 ? 12 : passed < 8 ? 6 : passed < 12 ? 3 : passed < 16 ? 1.5 : 1;
        return citiesHeld(map, map.roles.find(lord.uid)->camp) * hopeless < strongest;
    }

    // The victory over him has to be won: he gives up when he has just lost a city to somebody and is far behind or
    // has none left that is worth defending, but never for a player in his camp. In a long war any loss is enough, or
    // the last two would take cities from each other until the time is up.
    bool isBeaten(int heldBefore) {
        constexpr double farBehind = 0.6;
        constexpr int longWar = 20;  // hours
        const auto isMain = [this](int cid) { return typeOf(room, cid) == CityType::mainCity; };
        const bool falls = int(own.size()) < heldBefore, homeless = std::ranges::none_of(own, isMain);
        const bool isWornOut = homeless || hours() > longWar || own.size() < farBehind * strongest;
        const bool isOver = hasCamps(map.mode) ? homeless : falls && isWornOut;
        return isOver && !hasPlayer(room, map.roles.find(lord.uid)->camp);
    }

    // He attacks nobody any more, and his soldiers run away.
    void holdOut() {
        for (const int cid : own)
            if (!map.cities.find(cid)->battleId) desert(cid);
    }

    void desert(int cid) {
        constexpr int oneOf = 3;
        for (const auto* general : standingIn(lord, cid))
            attempt([&] { lead(lord, general->gid, cid, general->armynum - general->armynum / oneOf); });
        auto share = *garrisonOf(room, cid, lord.uid);
        const int gone = share.reserve.whole() / oneOf;
        room.the<Census>().dismissed += gone;
        share.reserve -= gone;
        updateGarrison(room, share);
    }

    // Trade and food; their people are too few for more soldiers than a player can beat.
    void develop() {
        const int cid = dice.any(own);
        auto& buildings = room.the<Buildings>().cities[cid];
        if (typeOf(room, cid) > CityType::mainCity || map.mode == GameMode::LYC) return;
        const auto price = tables().cfg_building.find(10'000)->costMoney;
        const int most = character == Character::careful ? mostBuildings * 3 / 2 : mostBuildings;
        for (int position = int(buildings.size()) + 1; position <= most; ++position)
            if (lord.the<RoomPurse>().coin > 10 * price)
                attempt([&] { construct(lord, cid, BuildingRecord::market + position % 2, position); });
        if (auto* share = garrisonOf(room, cid, lord.uid); share && !share->auto_) {
            share->auto_ = share->autoArmy = 1;
            share->autoNum = 12;
        }
        const auto* hall = tables().cfg_city_level.find(rowAtLevel(typeOf(room, cid), map.cities.find(cid)->level));
        if (hall && lord.the<RoomPurse>().coin > 3 * hall->costMoney) attempt([&] { upgradeHall(lord, cid); });
    }

    // Generals without soldiers get new ones, in the city that has the most to give.
    void muster() {
        for (const int cid : own) {
            if (map.cities.find(cid)->battleId) continue;
            attempt([&] { fillUp(lord, cid); });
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
            const int there = map.mode == GameMode::LYC && typeOf(room, cid) == CityType::mainCity
                                  ? 1'000'000
                                  : share->reserve.whole();
            if (there > most) most = there, best = cid;
        }
        return best;
    }

    struct Plan {
        int from = 0, to = 0;
        int soldiers = 0;  // that it takes
        double worth = 0;
    };

    // Usually one city a turn: everybody hears of each march, and there should be room for what the lords say. There
    // may be more in camps after the opening, and against free cities late in the match.
    bool attack() {
        bool any = false;
        for (auto plan = bestAttack(); plan.from; plan = bestAttack()) {
            if (!setOut(plan)) break;
            any = true;
            const bool free = map.cities.find(plan.to)->uid == nobody;
            if (hours() < opening || !(hasCamps(map.mode) || (free && hours() > oldWar))) break;
        }
        return any;
    }

    // A player hears who is coming, except from a careful lord.
    bool setOut(const Plan& plan) {
        if (!attempt([&] { march(lord, plan.from, plan.to, formationIn(plan.from, plan.soldiers)); })) return false;
        const auto* owner = map.roles.find(map.cities.find(plan.to)->uid);
        const bool great = typeOf(room, plan.to) == CityType::mainCity;
        if (owner && !isRival(owner->uid) && character != Character::careful &&
            (great || !room.the<Thoughts>().dice.roll(3)))
            remark(lord, Topic::coming, {citiesOf(map).find(plan.to)->name, owner->uname});
        return true;
    }

    // What no army takes alone, all do together: they meet in a city near it, and then set out.
    bool besiege(bool great) {
        if (hasCamps(map.mode)) return false;
        auto& goal = lord.the<Rival>().goal;
        const auto plan = bestAttack(soldiersToSpare(), [&](int cid) {
            return goal ? cid == goal : !great || typeOf(room, cid) == CityType::mainCity;
        });
        goal = 0;
        if (!plan.from) return false;
        if (armyIn(plan.from) >= plan.soldiers) return setOut(plan);
        if (assemble(plan)) goal = plan.to;
        return goal;
    }

    int soldiersToSpare() {
        constexpr double guards = 0.3;
        int all = 0;
        for (const auto& [gid, general] : lord.the<Army>().generals) all += general.armynum;
        return int(all * (1 - guards));
    }

    // The nearest come first. Returns whether any are on their way.
    bool assemble(const Plan& plan) {
        bool any = false;
        int army = armyIn(plan.from);
        for (const auto& [id, march] : map.marches) {
            if (march.uid != lord.uid || march.tarcid != plan.from) continue;
            any = true;
            for (const auto& general : generalsOn(lord, id)) army += general.armynum;
        }
        for (const auto& [cid, steps] : reach(plan.from)) {
            if (army >= plan.soldiers) break;
            const int more = isOwn(cid) && !map.cities.find(cid)->battleId ? armyIn(cid) : 0;
            if (more < fewSoldiers || !attempt([&] { march(lord, cid, plan.from, formationIn(cid)); })) continue;
            any = true;
            army += more;
        }
        return any;
    }

    // Lets beginners catch up: a rival who is far ahead of one attacks only other lords.
    bool isFarAhead() const { return hours() < oldWar && beginner && int(own.size()) > 2 * beginner + 3; }

    Plan bestAttack() {
        return bestAttack(0, [](int) { return true; });
    }

    // With what stands in a city, or with `together` soldiers from all of them.
    Plan bestAttack(int together, auto isWanted) {
        Plan best;
        for (const int cid : own) {
            const int army = map.cities.find(cid)->battleId ? 0 : std::max(together, armyIn(cid));
            if (army < fewSoldiers) continue;
            for (const auto& [target, steps] : reach(cid)) {
                if (!isWanted(target) || isFriendly(target) || isTargeted(target) || isSpared(target)) continue;
                const auto victim = map.cities.find(target)->uid;
                if (victim == nobody && isFarAhead()) continue;
                int needed = int(soldiers[target] * caution(victim)) + fewSoldiers;
                // No army takes these at once, but each wears them down.
                if (isPalace(room, target)) needed = army;
                if (together && isLateHome(target)) needed = std::min(needed, together);
                const double worth = appealOf(target) / needed / (4 + steps);
                if (army >= needed && worth > best.worth) best = {cid, target, needed, worth};
            }
        }
        return best;
    }

    // A player who sits at home is visited: soon if he has nothing else, otherwise in the end.
    bool isLateHome(int cid) const {
        constexpr int soon = 4;  // hours
        const auto owner = map.cities.find(cid)->uid;
        return !hasCamps(map.mode) && typeOf(room, cid) == CityType::mainCity && !isRival(owner) &&
               hours() > (citiesHeld(map, owner) == 1 ? soon : oldWar);
    }

    // Fierce lords prefer the cities of other lords, refined ones main cities, careful ones free towns. All of them
    // want their lost cities back, and those of their enemies.
    double appealOf(int cid) const {
        constexpr double taste = 2.5, grudge = 1.6, feud = 2;
        const auto owner = map.cities.find(cid)->uid;
        const bool great = typeOf(room, cid) == CityType::mainCity, free = owner == nobody;
        const bool likes = character == Character::fierce    ? !free
                           : character == Character::refined ? great
                                                             : character == Character::careful && free;
        return (great ? 3 : 1) * (free ? 1 : 2) * (likes ? taste : 1) * (lost.contains(cid) ? grudge : 1) *
               (enemies.contains(owner) ? feud : 1) * (isLateHome(cid) ? 10 : 1);
    }

    // A beginner sends out everybody and leaves his cities empty: they are spared until he can bear a loss, and so are
    // the free cities next to them for a while.
    bool isSpared(int cid) const {
        constexpr int untilWar = 3, untilSiege = 8;  // hours of the match
        const auto isLearners = [this](int city) { return learns(map.cities.find(city)->uid); };
        if (map.cities.find(cid)->uid == nobody)
            return hours() < opening && std::ranges::any_of(neighbours(cid), isLearners);
        return isLearners(cid) && hours() < (typeOf(room, cid) == CityType::mainCity ? untilSiege : untilWar);
    }

    // Players are left in peace for longer than other rivals.
    double caution(int64_t victim) { return lord.the<Rival>().caution * luck * (isRival(victim) ? 1 : 1.6); }

    bool isTargeted(int cid) const {
        return std::ranges::any_of(
            map.marches, [&](const auto& entry) { return entry.second.tarcid == cid && entry.second.uid == lord.uid; });
    }

    // The generals who can leave, the strongest first. One stays with a main city; outside the camps one who is alone
    // may go, as there is always a town that others have left weak.
    std::vector<const GeneralRecord*> readyIn(int cid) const {
        std::vector<const GeneralRecord*> ready;
        for (const auto* general : standingIn(lord, cid))
            if (general->armynum) ready.push_back(general);
        std::ranges::stable_sort(ready, std::greater(), &GeneralRecord::armynum);
        const bool mayGo = ready.size() == 1 && !hasCamps(map.mode);
        if (typeOf(room, cid) == CityType::mainCity && !ready.empty() && !mayGo) ready.pop_back();
        return ready;
    }

    int armyIn(int cid) const {
        int all = 0;
        for (const auto* general : readyIn(cid)) all += general->armynum;
        return all;
    }

    // No more than it takes: every soldier eats.
    std::vector<int> formationIn(int cid, int needed = 1'000'000) {
        const auto ready = readyIn(cid);
        std::vector<int> formation(9);
        for (size_t i = 0; i < std::min(ready.size(), formation.size()) && needed > 0; ++i) {
            formation[i] = ready[i]->gid;
            needed -= ready[i]->armynum;
        }
        return formation;
    }

    // Armies and soldiers far from any border go to the nearest.
    void gather() {
        for (const int cid : own) {
            if (isBorder(cid) || map.cities.find(cid)->battleId) continue;
            const auto* share = garrisonOf(room, cid, lord.uid);
            const bool army = armyIn(cid) >= fewSoldiers;
            if (!army && (!share || share->reserve.whole() < fewSoldiers)) continue;
            const auto ways = reach(cid);
            const auto border =
                std::ranges::find_if(ways, [this](const auto& way) { return isOwn(way.cid) && isBorder(way.cid); });
            if (border == ways.end()) continue;
            if (army) attempt([&] { march(lord, cid, border->cid, formationIn(cid)); });
            if (share && share->reserve.whole() >= fewSoldiers)
                attempt([&] { carry(lord, cid, border->cid, share->reserve.whole()); });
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
    std::set<int64_t> enemies;    // his own, and those who have taken cities from his ally
    std::set<int> lost;           // cities that others have taken from him
    const Character character = characterOf(lord);
    double luck = 1;    // changes with each turn of a gambler
    int beginner = 0;   // cities of a player who still learns
    int strongest = 0;  // those of the lord who has most
};
}  // namespace

void act(Room& room) {
    const auto now = room.world.now();
    for (auto* lord : room.players()) {
        if (!isRival(lord->uid) || !plays(room.the<RoomMap>(), lord->uid)) continue;
        auto& rival = lord->the<Rival>();
        if (rival.nextTs > now) continue;
        const int mode = room.the<RoomMap>().mode;
        const bool luoyang = mode == GameMode::LYC;
        const bool early = !luoyang && now < room.the<RoomRecord>().startTs + lasting(room, opening * 3600);
        const double quicker = luoyang ? quickerInLuoyang : hasCamps(mode) ? quickerInCamps : 1;
        const int pause = int((pauseFrom + room.the<Dice>().roll(pauseTo - pauseFrom)) / quicker);
        rival.nextTs = after(room, early ? 2 * pause : pause);
        Turn(room, *lord).take();
    }
}
}  // namespace practice
