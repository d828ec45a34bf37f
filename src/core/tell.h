#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/Node.h"
#include "engine/guard.h"
#include "modules.h"

// What happens is told by its type, and whoever it concerns hears of it:
//     tell(CityChanged{cid});
//     hear(*view, [this](const CityChanged& city) { draw(city.cid); });  // a screen, while it is on the stage
//     static const Hears lost([](const LineLost& line) { ... });         // what has no screen, always
// Whoever would tell the player returns a bool. The latest screen is asked first; once one has said true, those
// that would tell the player too hear nothing any more.
namespace telling {
template <class Function>
struct Shape : Shape<decltype(&Function::operator())> {};
template <class Function, class Result, class News>
struct Shape<Result (Function::*)(const News&) const> {
    using Told = News;
    static constexpr bool tellsPlayer = std::is_same_v<Result, bool>;
};

template <class Result, class News>
struct Shape<Result (*)(const News&)> {
    using Told = News;
    static constexpr bool tellsPlayer = std::is_same_v<Result, bool>;
};

template <class News>
struct Hearer {
    std::function<bool(const News&)> act;
    bool tellsPlayer;
    std::weak_ptr<Node> screen;
};

template <class News>
struct Hearers {
    static inline constinit std::vector<Hearer<News>> always;
    std::vector<Hearer<News>> screens;  // of this run
};

template <class Function>
auto hearer(Function function, std::weak_ptr<Node> screen = {}) {
    using News = typename Shape<Function>::Told;
    constexpr bool tellsPlayer = Shape<Function>::tellsPlayer;
    const auto act = [function = std::move(function)](const News& news) {
        if constexpr (tellsPlayer) return function(news);
        function(news);
        return false;
    };
    return Hearer<News>{act, tellsPlayer, std::move(screen)};
}
}  // namespace telling

// Returns whether somebody has told the player.
template <class News>
bool tell(const News& news) {
    auto& screens = the<telling::Hearers<News>>().screens;
    std::erase_if(screens, [](const auto& hearer) { return hearer.screen.expired(); });
    const auto before = telling::Hearers<News>::always;
    const std::vector<telling::Hearer<News>> latestFirst(screens.rbegin(), screens.rend());  // they may change meanwhile

    bool told = false;
    const auto pass = [&](const auto& hearer) {
        if (!told || !hearer.tellsPlayer) guarded([&] { told |= hearer.act(news); });
    };
    for (const auto& hearer : before) pass(hearer);
    for (const auto& hearer : latestFirst)
        if (const auto screen = hearer.screen.lock(); screen && screen->onStage()) pass(hearer);
    return told;
}

template <class Function>
void hear(Node& screen, Function function) {
    using News = typename telling::Shape<Function>::Told;
    the<telling::Hearers<News>>().screens.push_back(telling::hearer(std::move(function), screen.weak_from_this()));
}

struct Hears {
    template <class Function>
    explicit Hears(Function function) {
        using News = typename telling::Shape<Function>::Told;
        telling::Hearers<News>::always.push_back(telling::hearer(std::move(function)));
    }
};
