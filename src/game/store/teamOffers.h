#pragma once
#include "records/AllianceRecord.h"

// Somebody would like to play the next room with the player, or not any more: then one of the two isn't named.
struct TeamOffered {
    const AllianceRecord& offer;
};
