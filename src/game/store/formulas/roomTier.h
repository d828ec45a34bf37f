#pragma once
#include <algorithm>

#include "game/store/records/GameMode.h"
#include "tables/Tables.h"

// Players of near offices meet in the rooms of a mode: which of its kinds that is.
inline int roomTier(const Tables& tables, int mode, int office) {
    int tier = 1;
    if (const auto* rooms = tables.cfg_room.find(mode))
        for (const auto& [type, room] : *rooms)
            if (room.minOffice <= office && office <= room.maxOffice) tier = type;
    return tier;
}

// The same for two who begin it together. Beginners play with those who have just begun to serve.
inline int tierTogether(const Tables& tables, int office) {
    return std::max(roomTier(tables, GameMode::NORMAL, office), 1);
}
