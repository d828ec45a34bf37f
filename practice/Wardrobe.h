#pragma once
#include "core/records.h"

namespace practice {
// The looks that a player has won for their lord, beside the four that everybody has.
struct Wardrobe {
    std::map<int, int64_t> skins;  // until when; -1: for good
    RECORD(skins)
};
}  // namespace practice
