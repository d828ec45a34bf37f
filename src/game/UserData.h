#pragma once
#include "core/modules.h"

// The player's and the room's state as the server told it.
class UserData {
public:
    bool in_guide = false;  // the tutorial is running
};
