#pragma once
#include "core/alerts.h"
#include "game/scene/StandIn.h"

// What tactic cards or gold can help with.
struct Haste {
    int tactic = 0;  // of `ConfigTactics`
    int64_t id = 0;  // of the march or the city
};

// Spends tactic cards or gold on what is short or takes long.
class DlgUseItem : public StandIn {
public:
    void onShow(const Haste& /*haste*/, const Act& /*done*/ = {}) {}
    bool showsCities() const override { return true; }
};
