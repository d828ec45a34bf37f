#include "tell.h"

#include <unordered_map>

#include "engine/guard.h"
#include "modules.h"

namespace telling {
namespace {
using Hearers = std::unordered_map<std::type_index, std::vector<Hearer>>;

// A function, as listeners are added before `main` begins.
Hearers& always() {
    static Hearers all;
    return all;
}

struct Screens {
    Hearers hearers;
};
}  // namespace

void hear(Node& screen, Hearer hearer) {
    hearer.screen = screen.weak_from_this();
    the<Screens>().hearers[hearer.news].push_back(std::move(hearer));
}

void hearAlways(Hearer hearer) { always()[hearer.news].push_back(std::move(hearer)); }

bool tell(std::type_index type, const void* news) {
    auto& screens = the<Screens>().hearers[type];
    std::erase_if(screens, [](const Hearer& hearer) { return hearer.screen.expired(); });
    const auto before = always()[type];
    const std::vector<Hearer> latestFirst(screens.rbegin(), screens.rend());  // they may change meanwhile

    bool told = false;
    const auto pass = [&](const Hearer& hearer) {
        if (!told || !hearer.tellsPlayer) guarded([&] { told |= hearer.act(news); });
    };
    for (const auto& hearer : before) pass(hearer);
    for (const auto& hearer : latestFirst)
        if (const auto screen = hearer.screen.lock(); screen && screen->onStage()) pass(hearer);
    return told;
}
}  // namespace telling
