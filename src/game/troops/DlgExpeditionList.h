#pragma once
#include <functional>
#include "game/scene/StandIn.h"

// Picks one of the player's generals.
class DlgExpeditionList : public StandIn {
public:
    void onShow(const std::function<void(int gid)>& /*chosen*/) {}
};
