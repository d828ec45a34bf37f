#include "game/store/formulas/awakening.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
// The next star of one of his four maps.
CALL(General, awaken, Player& me, int gid, int map) {
    constexpr int price = 1000, orange = 4, stars = 5, nodes = 7;
    auto& general = ownGeneral(me, gid);
    const auto* kind = tables().cfg_general.find(gid);
    if (kind->quality != orange || !kind->awakenId || general.star < stars) refuse("該武將無法覺醒");
    if (map < 1 || map > 4) refuse("沒有這張星圖");
    auto lit = litNodes(general);
    auto& here = lit[size_t(map - 1)];
    if (here >= nodes) refuse("星圖已全部點亮");
    pay(me, Item::soul, price);
    ++here;

    general.awaken.clear();
    for (int i = 1; i <= 4; ++i) {
        const int count = lit[size_t(i - 1)];
        general.awaken += (i > 1 ? ";" : "") + std::to_string(count ? i * 10'000 + count : 0);
    }
    return {general, me.the<Belongings>().items.update({{"itemid", Item::soul}})};
}

// How an awakened general looks: 0 to the player, 1 to the others.
CALL(General, setGeneralImage, Player& me, int gid, int audience, int awake) {
    auto& general = ownGeneral(me, gid);
    if (completeMaps(general) < 4) refuse("武將尚未覺醒");
    if (audience < 0 || audience > 1 || awake < 0 || awake > 1) refuse("沒有這種形象");
    (audience ? general.showOther : general.showMe) = awake;
    return {};
}
}  // namespace practice
