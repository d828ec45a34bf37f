#pragma once
#include "game/scene/LayerBase.h"

// The inside of one of the player's cities. Its buildings are still to come.
class LayerCity : public LayerBase {
public:
    void create(Node& on);
    void onShow(int cid, bool managing = false);  // whoever only manages it has no soldiers to lead there
};
