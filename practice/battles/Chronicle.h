#pragma once
#include <set>

#include "Troop.h"
#include "game/store/formulas/battleTime.h"

namespace practice {
// Writes down a battle as players will watch it. It knows what they have been told, and how long that takes them.
class Chronicle {
public:
    explicit Chronicle(int mode);

    void introduce(const Troop& troop);  // before the first round
    void beginRound() { log.roundInfo.emplace_back(); }
    void write(const BattleOrder& order);

    bool isNews(const Troop& troop) const;        // whether it has changed since players were told
    BattleTargetRecord tell(const Troop& troop);  // as it is now
    // The buffs that have ended, if nothing else has changed.
    std::optional<OneOrMore<BuffRecord>> tellEnded(const Troop& troop);

    double seconds() const { return time; }
    Json text() const;

    BattleLog log;

private:
    const int mode;
    std::optional<OneOrMore<BuffRecord>> buffChanges(const Troop& troop);

    BattleUnits units;
    std::map<int, std::set<int>> buffs;  // of each unit
    double time = 0;
};
}  // namespace practice
