#pragma once
#include "core/alerts.h"
#include "game/scene/LayerBase.h"
#include "game/scene/wishes.h"

// Shows a battle as it was fought. The replay is still to come: the player sees the field, and can go back.
class LayerBattle : public LayerBase {
public:
    void create(Node& on, Act left);
    void loadBattle(const WatchBattle& battle);
};
