#pragma once
#include "game/scene/LayerBase.h"

// The room's map: its cities, dragged, flicked and zoomed.
class LayerAreaMap : public LayerBase {
public:
    void create(Node& on);
};
