#include <algorithm>

#include "game/store/formulas/officeGifts.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
struct OfficeGifts {
    std::vector<OfficeGiftRecord> fetched;
    RECORD(fetched)
};
}  // namespace

CALL(Role, getOfficeGift, Player& me) { return me.the<OfficeGifts>().fetched; }

CALL(Role, fetchOfficeGift, Player& me, int office) {
    auto& fetched = me.the<OfficeGifts>().fetched;
    if (giftOf(office, me.role().office, fetched) != OfficeGift::waits) refuse("沒有可領取的獎勵");
    fetched.push_back({office, me.world.now()});
    return grant(me, tables().cfg_office_gift.find(office)->awards);
}

// The highest office comes first.
CALL(Rank, getAreaTotalRank, Player& me) {
    std::vector<RankEntry> ranking;
    for (auto& [uid, player] : me.world.players)
        if (const auto& lord = player.role(); lord.uid)
            ranking.push_back({uid, lord.uname, lord.level, lord.office, lord.officePoint});
    std::ranges::sort(ranking, std::greater(), [](const auto& lord) {
        return std::tuple(lord.office, lord.officePoint, lord.level, -lord.uid);
    });
    return ranking;
}
}  // namespace practice
