#pragma once
#include <random>

#include "Chronicle.h"

namespace practice {
// A battle from the first blow to the last. In each round every troop on the field has its turn, then the wall.
class Course {
public:
    explicit Course(const Battle& battle);
    void run();
    Outcome outcome() const;

private:
    using Troops = std::vector<Troop*>;
    static constexpr int places = 6;

    // The lineup.
    void introduce();
    void muster(const Party& party, size_t number, bool attacks);
    bool fights(bool attackers) const;  // whether anybody of that side is left
    Troops onField(bool attackers);
    int soldiersOnField(bool attackers);
    std::vector<ReplacementRecord> fillRanks(bool attackers);
    std::vector<ReplacementRecord> callDefenders();  // the next lord's if the one before has nobody left
    std::optional<ComboInfo> regroup();

    // What they do.
    void throwStones();
    void act(Troop& troop);
    void strike(Troop& troop, bool twice);
    void cast(Troop& troop);
    void volley();
    void endTurn(Troop& troop);
    void write(BattleOrder order);

    // How it goes.
    struct Hit {
        int effect = 0, restraint = 0;  // as players see it
        double left = 0;                // of the blow once the enemy has fallen
        bool fails() const { return effect == BattleTargetRecord::dodge || effect == BattleTargetRecord::insight; }
    };
    Troops aim(const Troop& troop, int at);
    Hit hit(Troop& from, Troop& to, double share, bool stratagem);
    double evasion(const Troop& from, const Troop& to, bool stratagem) const;  // how likely the blow fails
    double force(Troop& from, const Troop& to, bool stratagem);
    void tell(const Troop& target, const Hit& hit, int sequence = 0);

    // What comes of it.
    bool attackersWon() const;
    PartyAfter settle(const Party& party, size_t number, bool attacks, int reserveLost) const;

    uint32_t roll(uint32_t sides) { return dice() % sides; }
    bool chance(double share) { return roll(1000) < share * 1000; }

    const Battle& battle;
    std::mt19937 dice;
    Chronicle log;
    std::vector<Troop> troops;   // by id; the first is the wall
    size_t defender = 0;         // whose turn it is; after the last lord the reserve's
    std::vector<int> combos[2];  // in force; of the defenders, of the attackers
    BattleOrder order;           // of the troop that acts
};
}  // namespace practice
