#pragma once
#include "core/records.h"
#include "game/store/records/topUps.h"

namespace practice {
// A gift that comes with a certain package, if it is bought in time.
struct Offer {
    ChargeAward gift;
    int64_t day = 0;  // when it was made; there is one a day
    RECORD(gift, day)
};
}  // namespace practice
