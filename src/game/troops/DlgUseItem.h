#pragma once
#include "game/scene/StandIn.h"

// What tactic cards or gold can help with.
struct Haste {
    int tactic = 0;      // of `ConfigTactics`
    int64_t id = 0;      // of the march or the city
    int64_t needed = 0;  // so much copper or food, where that is short
};

// Spends tactic cards or gold on what is short or takes long: `showDialog<DlgUseItem>(Haste{ConfigTactics::XJJS, id})`.
class DlgUseItem : public StandIn {
public:
    // The server's answer goes to `done`, whatever is shown by then.
    void onShow(const Haste& /*haste*/, const Answered& /*done*/ = {}) {}
    bool showsCities() const override { return true; }
};
