#include <algorithm>

#include "game/store/records/itemClass.h"
#include "practice/Player.h"
#include "practice/call.h"
#include "practice/trade.h"

namespace practice {
namespace {
struct GiftCodes {
    std::vector<std::string> used;
    RECORD(used)
};
}  // namespace

CALL(Cdkey, checkCdkeyOpen, Player&, int /*resources*/) { return 1; }

// Any code is accepted, but only once.
CALL(Cdkey, getCdkeyGift, Player& me, int64_t /*uid*/, std::string code) {
    auto& used = me.the<GiftCodes>().used;
    if (std::ranges::find(used, code) != used.end()) refuse("序號已使用");
    used.push_back(code);
    return grant(me, {{Item::ug, 100}, {Item::tacticPack, 1}});
}
}  // namespace practice
