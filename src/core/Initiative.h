#pragma once
#include <functional>

// Whose wish it is that something happens now: the player's, or the game's own, as after a push or by a clock. What
// follows later, in a timer or an answer, is the same one's wish. The player waits only for what he has wished himself.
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
