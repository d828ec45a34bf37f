#pragma once
#include <functional>

// Who started what runs now: the player with a tap, or the game itself, as with a push or a repeating timer. Answers
// and delayed calls that follow keep it. Only requests that the player started make him wait.
class [[nodiscard]] Initiative {
public:
    enum Of { player, game };

    explicit Initiative(Of now);  // until it goes out of scope
    ~Initiative();
    Initiative(const Initiative&) = delete;

    static Of now();
    static std::function<void()> kept(std::function<void()> later);

private:
    const Of before;
};
