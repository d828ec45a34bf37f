#include "Townsfolk.h"

#include <random>

#include "core/UICommon.h"
#include "depth.h"
#include "engine/Armature.h"

namespace {
struct Lane {
    const char* who;
    Vec ends[2];
};
const Lane lanes[] = {
    {"chengnei_changqiangbing", {{540, 206}, {1010, 441}}},  // from the gate to the hall
    {"chengnei_changqiangbing", {{1110, 334}, {840, 199}}},  // along the drill grounds
    {"chengnei_shangren", {{600, 262}, {880, 402}}},         // down the street
    {"chengnei_nvzi", {{640, 256}, {850, 361}}},
    {"chengnei_yiguan", {{930, 420}, {720, 315}}},
    {"chengnei_nongfu", {{340, 312}, {500, 232}}},  // from the fields to the gate
    {"chengnei_nongfu", {{890, 570}, {990, 520}}},  // to the healers
    {"chengnei_nvzi", {{1290, 420}, {1390, 370}}},  // from the barracks
};

std::minstd_rand random;

std::string side(Vec way) { return std::string(way.y < 0 ? "down" : "up") + (way.x < 0 ? "_left" : "_right"); }

// Looks about on arriving, and goes back.
Action stroll(Armature& walker, Vec from, Vec to) {
    constexpr float speed = 15;
    const auto play = [&walker](const std::string& movement) {
        return act::call([&walker, movement] { walker.play(movement, Loop::forever); });
    };
    const Vec way = to - from;
    return act::sequence(
        play(side(way) + "_walk"),
        act::follow(way.length() / speed, [&walker, from, way](float share) { stand(walker, from + way * share); }),
        play(side(way) + "_idle"), act::delay(1), play(side(way * -1) + "_idle"), act::delay(1));
}

void addWalker(Node& yard, const Lane& lane) {
    constexpr float size = .57f;
    UICommon::addEffectFile(lane.who);
    auto walker = make<Armature>(lane.who);
    walker->setScale(size);
    walker->setCalm(movesPerSecond);
    walker->setName("walker");
    const auto heading = random() % 2;
    const Vec from = lane.ends[1 - heading], to = lane.ends[heading];
    const Vec start = from + (to - from) * (float(random() % 101) / 100);
    stand(*walker, start);
    yard.add(walker, walker->order());
    walker->run(act::sequence(stroll(*walker, start, to),
                              act::forever(act::sequence(stroll(*walker, to, from), stroll(*walker, from, to)))));
}
}  // namespace

void addTownsfolk(Node& yard) {
    for (const auto& lane : lanes) addWalker(yard, lane);
}

void removeTownsfolk(Node& yard) {
    while (auto* walker = yard.child("walker")) walker->remove();
}
