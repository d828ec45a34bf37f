#pragma once
#include <array>
#include <set>
#include <string>

#include "core/records.h"

// An account elsewhere that can lead back to the player's lord.
struct OutsideAccount {
    const char* channel;
    const char *bound, *unbound;     // what the player reads about it
    int bindPicture, unbindPicture;  // of its button
};

using OutsideAccounts = std::array<OutsideAccount, 2>;
const OutsideAccounts& outsideAccounts();  // those that this device knows

using Channels = std::set<std::string>;
Channels boundChannels(const Json& reply);  // of "Home@getBind"

// The accounts that lead to the lord who plays, as far as the server has told.
struct BoundAccounts {
    Channels channels;
};
