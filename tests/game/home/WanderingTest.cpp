#include <random>

#include "engine/Network.h"
#include "engine/Sight.h"
#include "engine/Stage.h"
#include "engine/TextField.h"
#include "engine/guard.h"
#include "game/connection/GameSocket.h"
#include "game/store/RoleState.h"
#include "game/store/records/lords.h"
#include "practice/rules/Match.h"
#include "tests/Guest.h"
#include "tests/manners.h"

// Whatever a child's hands do, and in whatever manner a server tells what comes of it, nothing breaks, and both sides
// agree on what the player has. For an afternoon of it:  WALKS=100 STEPS=2000 ./test '*Wandering*'
namespace {
class Wanderer {
public:
    Wanderer(Guest& player, unsigned seed) : player(player), random(seed) {
        onError([this](const std::string& message, const std::string& trace) {
            std::string story;
            for (const auto& touched : diary) story += "\n  after: " + touched;
            ADD_FAILURE() << message << story << "\n" << trace;
        });
    }
    ~Wanderer() { onError({}); }

    void wander(int steps, bool amongTroubles) {
        for (int step = 0; step < steps; ++step) {
            if (amongTroubles && chance(4)) makeTrouble();
            touchSomething();
            pass(chance(4) ? 20 : 3);
        }
    }

private:
    size_t below(size_t count) { return uint64_t(random()) * count >> 32; }
    bool chance(size_t in) { return below(in) == 0; }

    void touchSomething() {
        auto offers = look();
        std::erase_if(offers, [](const Sight& one) {
            const auto* widget = dynamic_cast<const Widget*>(one.node);
            return !widget || !widget->touchable();
        });
        if (offers.empty()) return;
        const auto& chosen = offers[below(offers.size())];
        remember(chosen.node->name() + " " + wordsOn(*chosen.node));
        const Vec point = anywhereOn(chosen.area);
        if (chance(12)) {
            player.drag(point, anywhereOn({0, 0, Stage::design().width, Stage::design().height}));
        } else {
            player.tapAt(point);
            if (chance(6)) player.tapAt(point);
        }
        if (TextField::focus && chance(2)) player.type(chance(2) ? "7" : "主公<9>好");
        if (chance(40)) player.key("Escape");
    }

    void makeTrouble() {
        auto& server = player.server();
        const auto& call = std::next(server.calls().begin(), long(below(server.calls().size())))->first;
        remember("trouble with " + call);
        if (chance(40)) return server.drop();
        switch (below(3)) {
            case 0:
                return server.refuseOnce(call);
            case 1:
                return server.garbleOnce(call);
            default:
                return server.loseOnce(call);
        }
    }

    void remember(const std::string& what) {
        constexpr size_t enough = 12;
        diary.push_back(what);
        if (diary.size() > enough) diary.erase(diary.begin());
    }

    Vec anywhereOn(const Rect& area) {
        const auto window = Stage::design();
        const auto share = [&] { return .2f + .006f * float(below(100)); };
        return {std::clamp(area.x + area.width * share(), 1.f, window.width - 1),
                std::clamp(area.y + area.height * share(), 1.f, window.height - 1)};
    }

    void pass(int frames) {
        while (frames--) {
            Network::waitFor(.001);  // answers come over real sockets
            player.frame();
        }
    }

    Guest& player;
    std::mt19937 random;
    std::vector<std::string> diary;
};

void go(Guest& player, unsigned walk) {
    constexpr int modes[] = {GameMode::NORMAL, GameMode::EMPEROR, GameMode::CHALLENGE, GameMode::WGEMPEROR,
                             GameMode::LYC};
    if (walk % 5 == 4)
        player.watchRoom();
    else if (walk % 5)
        player.enterRoom(modes[walk / 5 % std::size(modes)]);
    else
        player.reachLobby();
}

int setting(const char* name, int usual) {
    const auto* text = std::getenv(name);
    return text ? std::atoi(text) : usual;
}
}  // namespace

class Wandering : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Walks, Wandering, testing::Range(0, setting("WALKS", 8)));

TEST_P(Wandering, FindsNothingThatBreaks) {
    const auto walk = unsigned(GetParam());
    Guest player(1 + int(walk % 5));
    player.me().role().winTimes = 6;
    player.me().role().money = 100'000;
    player.server().world.the<practice::Pace>().pace = 60;
    go(player, walk);
    const auto manner = walk % (std::size(manners) + 1);
    const bool amongTroubles = manner == std::size(manners);
    auto& delivery = player.server().world.the<practice::Delivery>();
    if (!amongTroubles) delivery = manners[manner].delivery;
    Wanderer(player, walk).wander(setting("STEPS", 250), amongTroubles);
    if (amongTroubles) return;

    delivery = {};
    player.wait(3);
    if (!the<GameSocket>().hasConnected()) return;  // he has logged out, or chosen another language
    if (!the<RoleState>().uinfo.uid) return;        // he is about to make a new lord
    player.settle();
    player.compareAccounts();
}
