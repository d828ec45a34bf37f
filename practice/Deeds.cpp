#include "Deeds.h"

#include "players.h"

namespace practice {
namespace {
std::vector<Heed>& heeds() {
    static std::vector<Heed> all;
    return all;
}
}  // namespace

Heeds::Heeds(Heed heed) { heeds().push_back(heed); }

// The lords whom the server plays have no tasks.
void did(Player& lord, Deed what, int times) {
    if (isRival(lord.uid) || times < 1) return;
    for (const auto heed : heeds()) heed(lord, what, times);
}
}  // namespace practice
