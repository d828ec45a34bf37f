#pragma once
#include <functional>
#include <memory>
#include <typeindex>

#include "engine/Node.h"

// Each event is a type of its own, and all its listeners are called:
//     tell(CityChanged{cid});
//     hear(*view, [this](const CityChanged& city) { draw(city.cid); });  // a screen, while it is on the stage
//     static const Hears lost([](const LineLost& line) { ... });         // what has no screen, always
// A listener that may show the player a message returns whether it did. The latest screen is called first; once one has
// returned true, the other listeners that return a bool aren't called.
namespace telling {
template <class Function>
struct Shape : Shape<decltype(&Function::operator())> {};
template <class Function, class Result, class News>
struct Shape<Result (Function::*)(const News&) const> : Shape<Result (*)(const News&)> {};
template <class Result, class News>
struct Shape<Result (*)(const News&)> {
    using Told = News;
    static constexpr bool tellsPlayer = std::is_same_v<Result, bool>;
};

struct Hearer {
    std::type_index news;
    bool tellsPlayer;
    std::function<bool(const void* news)> act;
    std::weak_ptr<Node> screen;
};

template <class Function>
Hearer hearer(Function function) {
    using News = typename Shape<Function>::Told;
    constexpr bool tellsPlayer = Shape<Function>::tellsPlayer;
    return {typeid(News), tellsPlayer, [function = std::move(function)](const void* told) {
                const auto& news = *static_cast<const News*>(told);
                if constexpr (tellsPlayer) return function(news);
                function(news);
                return false;
            }};
}

bool tell(std::type_index type, const void* news);
void hear(Node& screen, Hearer hearer);
void hearAlways(Hearer hearer);
}  // namespace telling

// Returns whether a listener has shown the player a message.
template <class News>
bool tell(const News& news) {
    return telling::tell(typeid(News), &news);
}

template <class Function>
void hear(Node& screen, Function function) {
    telling::hear(screen, telling::hearer(std::move(function)));
}

struct Hears {
    template <class Function>
    explicit Hears(Function function) {
        telling::hearAlways(telling::hearer(std::move(function)));
    }
};
