#pragma once
#include "core/alerts.h"
#include "game/scene/LayerBase.h"

// A battle, and where its report lies.
struct BattleChoice {
    int64_t id = 0;
    bool live = false;         // it is still fought: the replay catches up with it
    int mode = 0;              // of its room; 0 the player's own
    bool fromFriends = false;  // who see each other's reports
    int sid = 0;               // of the game server that keeps it; 0 the one the line goes to
};

// Shows a battle as it was fought. The replay is still to come: the player sees the field, and can go back.
class LayerBattle : public LayerBase {
public:
    void create(Node& on, Act left);
    void loadBattle(const BattleChoice& battle);
};
