#include "game/store/formulas/offices.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "names.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/World.h"
#include "practice/players.h"
#include "practice/rules/Match.h"
#include "practice/tables.h"
#include "rivals.h"

namespace practice {
namespace {
constexpr int64_t firstRival = 1001;

int placesIn(int mode) {
    switch (mode) {
        case GameMode::EMPEROR:
            return 18;
        case GameMode::CHALLENGE:
            return 2;
        case GameMode::WGEMPEROR:
            return 12;
        case GameMode::LYC:
            return 6;
        default:
            return 10;
    }
}

// How far a match's player has come, so that the others are no easy prey: his level, and the mean of his best generals.
struct Rank {
    int lord = 1, generals = 1, stars = 0;
};

Rank rankOf(Player& player) {
    constexpr int army = 9;
    std::vector<std::pair<int, int>> best(army);
    for (const auto& [gid, general] : player.the<Army>().generals) best.emplace_back(general.level, general.star);
    std::ranges::partial_sort(best, best.begin() + army, std::greater());
    Rank sum{player.role().level, 0, 0};
    for (int i = 0; i < army; ++i) sum.generals += best[size_t(i)].first, sum.stars += best[size_t(i)].second;
    return {sum.lord, sum.generals / army, sum.stars / army};
}

// Random generals: fewer and plainer ones than a player has.
void recruit(Player& lord, Dice& dice, const Rank& player) {
    const int office = lord.role().office, plainest = player.stars ? 3 : 2;
    std::vector<int> plain;
    for (const auto& [gid, kind] : tables().cfg_general)
        if (kind.force == lord.role().force && kind.quality <= plainest) plain.push_back(gid);
    for (int wanted = 7; wanted && !plain.empty(); --wanted) {
        const auto chosen = plain.begin() + dice.roll(int(plain.size()));
        const int level = 1 + dice.roll(2 * office) + std::max(player.generals - 2 * office, 0);
        lord.the<Army>().generals.add({.id = lord.world.newId(),
                                       .gid = *chosen,
                                       .uid = lord.uid,
                                       .level = std::min(level, lord.role().level),
                                       .star = std::max(player.stars - 1, 0),
                                       .initTs = lord.world.now(),
                                       .armytype = 1 + dice.roll(3)});
        plain.erase(chosen);
    }
}

// His `nature` lies between the fiercest, 0, and the most careful, 7.
Player& newRival(World& world, Dice& dice, int office, const Rank& player, int nature) {
    int64_t uid = firstRival;
    for (auto next = world.players.lower_bound(uid); next != world.players.end() && next->first == uid; ++next) ++uid;
    auto& rival = world.players.try_emplace(uid, world, uid).first->second;
    rival.role() = {.uid = uid,
                    .uname = randomName(dice),
                    .level = std::max(1 + dice.roll(4 * office), player.lord - 2),
                    .force = 1 + dice.roll(4),
                    .office = office,
                    .officePoint = pointsIn(office, int(uid % 100)),
                    .camp = uid,
                    .createTs = world.now()};
    rival.the<Rival>() = {world.now(), 1.2 + nature % 8 / 10.};
    recruit(rival, dice, player);
    rival.role().force = 1 + int(uid % int64_t(tables().cfg_monarch_figure.size()));  // the next has another face
    return rival;
}
}  // namespace

int pointsIn(int office, int percent) {
    int needed = 0, next = 0;
    for (const auto& [id, row] : tables().cfg_office) {
        if (id < office) needed = std::max(needed, row.upPoint);
        if (id == office) next = row.upPoint;
    }
    if (next <= needed) next = needed + needed / 5;  // the highest office has no next one
    return needed + (next - needed) * percent / 100;
}

Player& newRival(World& world, int office, Player* player) {
    auto& dice = world.the<Dice>();
    if (dice.state == 1) dice.seed(world.newId(), world.now());
    return newRival(world, dice, office, player ? rankOf(*player) : Rank(), dice.roll(8));
}

void armOnce(Player& lord) {
    if (!isRival(lord.uid) || lord.the<Army>().generals.size()) return;
    Dice dice;
    dice.seed(lord.uid, 0);
    recruit(lord, dice, {lord.role().level, lord.role().level, 1});
}

void startMatch(Room& room) {
    if (room.the<Match>().pace) return;
    auto& dice = room.the<Dice>();
    if (dice.state == 1) dice.seed(room.rid, room.world.now());
    const int mode = room.the<RoomMap>().mode;
    const auto* rules = tables().cfg_room.find(mode, room.the<RoomRecord>().type);
    const auto lords = room.players();
    const int own = !lords.empty() ? lords.front()->role().office : rules ? rules->minOffice : 1;
    const int office = std::min(own, offices::prince - 1);  // princes and emperors are made by the contest
    const auto rank = lords.empty() ? Rank() : rankOf(*lords.front());
    const int first = dice.roll(8);  // natures are dealt in turn, so that a match has every character
    for (auto places = int(lords.size()); places < placesIn(mode); ++places)
        enter(room, newRival(room.world, dice, office, rank, first + 3 * places));
    begin(room);
}
}  // namespace practice
