#pragma once
#include <optional>

#include "Line.h"
#include "World.h"

// Answers a call of the client. It reads like a test:
//
//     CALL(Role, setPush, Player& me, int push) {
//         me.the<Choices>().push = push;
//         return {};
//     }
//
// First comes the caller: the `Player`, or the `Line` if no login is needed. Then the call's arguments, each of its
// type; the last ones may be `std::optional`. A call that doesn't fit is refused and logged.
#define CALL(module, name, ...)                                                                                 \
    static Json name(__VA_ARGS__);                                                                              \
    static const Added module##_##name(#module "@" #name, answering(static_cast<Json (*)(__VA_ARGS__)>(name))); \
    static Json name(__VA_ARGS__)

// Runs once in every second, for what happens by itself: marches arrive, a day begins.
#define EACH_SECOND(module, name)                    \
    static void name(World& world);                  \
    static const Added module##_##name##_each(name); \
    static void name(World& world)

namespace practice {
// Ends the call; the player is told why.
[[noreturn]] void refuse(const std::string& why);

struct Refusal : std::runtime_error {
    using std::runtime_error::runtime_error;
};

using Call = std::function<Json(Line&, const Json& request)>;
using Each = void (*)(World&);

std::map<std::string, Call>& calls();
std::vector<Each>& eachSecond();

struct Added {
    Added(const char* name, Call call);
    explicit Added(Each each);
};

template <class Who>
Who& caller(Line& line) {
    if constexpr (std::is_same_v<Who, Line>) {
        return line;
    } else {
        if (!line.player) refuse("請先登入");
        return *line.player;
    }
}

// The arguments of a call, taken one after the other.
class Given {
public:
    explicit Given(const Json& request) : request(request) {}

    template <class Value>
    void take(Value& value) {
        if (next == request.size()) throw std::invalid_argument("too few arguments");
        const auto& given = request[next++];
        if constexpr (std::is_convertible_v<Json, Value>) {
            value = given;
        } else {
            if (!given.is_structured()) throw std::invalid_argument("no list");
            read(given, value);
        }
    }
    template <class Value>
    void take(std::optional<Value>& value) {
        if (next < request.size()) take(value.emplace());
    }
    void end() const {
        if (next < request.size()) throw std::invalid_argument("too many arguments");
    }

private:
    const Json& request;
    size_t next = 1;  // after the call's name
};

template <class Who, class... Arguments>
Call answering(Json (*function)(Who&, Arguments...)) {
    return [function](Line& line, const Json& request) {
        Given given(request);
        std::tuple<std::decay_t<Arguments>...> arguments;
        std::apply([&](auto&... each) { (given.take(each), ...); }, arguments);
        given.end();
        return std::apply([&](auto&... each) { return function(caller<Who>(line), each...); }, arguments);
    };
}
}  // namespace practice
