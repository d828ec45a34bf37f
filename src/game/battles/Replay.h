#pragma once
#include "Turn.h"
#include "phases.h"

// Plays the orders of a battle, one after the other, as its time goes by. It decides nothing: the log has it all.
class Replay {
public:
    static constexpr int tickTime = 50;  // milliseconds between two ticks; at a higher speed each of them counts more

    explicit Replay(Field& field) : field(field) {}

    void battleClock(int elapsed);
    bool isOver() const { return over; }

    // Joins a battle that goes on: what has happened since the time of what is shown is applied unseen.
    void quickPlayBattle(int64_t shown, double now);

    struct Place {
        size_t round = 0, order = 0;
        bool operator==(const Place&) const = default;
    };
    const Place& place() const { return at; }  // of the order that is shown, or comes next

private:
    bool begin();
    const BattleOrder* next();  // nullptr at the end of a round
    void doFight(int elapsed);

    Field& field;
    Place at;
    std::optional<Turn> turn;
    const Phases* phases = nullptr;
    size_t group = 0;
    int left = 0;  // until the next group
    bool over = false;
};
