#pragma once
#include <optional>

#include "core/modules.h"
#include "formulas/officeGifts.h"

// Which gifts of his offices the player has fetched, once he has looked.
struct OfficeGifts {
    std::optional<std::vector<OfficeGiftRecord>> fetched;

    void init(const Json& reply) { fetched = from<std::vector<OfficeGiftRecord>>(reply); }  // "Role@getOfficeGift"
    void take(int office);
    OfficeGift at(int office) const;
    bool anyWaits() const;
};
