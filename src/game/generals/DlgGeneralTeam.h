#pragma once
#include "core/alerts.h"
#include "game/scene/StandIn.h"

// The orders of generals that the player has saved.
class DlgGeneralTeam : public StandIn {
public:
    void onShow(Act next = {}) { closed = std::move(next); }
    void onClose() override {
        StandIn::onClose();
        if (const auto next = std::exchange(closed, nullptr)) next();  // the list behind it shows the new orders
    }

private:
    Act closed;
};
