#include "OfficeGifts.h"

#include "OfPlayer.h"
#include "RoleState.h"
#include "core/now.h"

static const OfPlayer<OfficeGifts> ofPlayer;

void OfficeGifts::take(int office) {
    if (!fetched) fetched.emplace();
    fetched->push_back({office, now()});
}

OfficeGift OfficeGifts::at(int office) const {
    return giftOf(office, the<RoleState>().uinfo.office, fetched.value_or(std::vector<OfficeGiftRecord>()));
}

bool OfficeGifts::anyWaits() const { return fetched && anyGiftWaits(the<RoleState>().uinfo.office, *fetched); }
