#include "game/store/formulas/arms.h"
#include "game/store/formulas/corps.h"
#include "game/store/formulas/growth.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "practice/RoomMap.h"
#include "practice/tables.h"
#include "practice/trade.h"

// How a lord makes his generals better, and whom he lets lead.
namespace practice {
CALL(General, upgrade, Player& me, int gid) {
    auto general = ownGeneral(me, gid);
    const int price = growth::experience(general, tables());
    if (general.level >= me.role().level) refuse("武將等級不能超過君主等級");
    if (!price) refuse("已滿級");
    pay(me, Item::generalExp, price);
    ++general.level;
    update(me, general);
    return general;
}

CALL(General, upStar, Player& me, int gid) {
    auto general = ownGeneral(me, gid);
    if (general.star >= growth::mostStars) refuse("已滿星");
    if (me.role().office < growth::officeForStar(general, tables())) refuse("官職不足");
    pay(me, Item::soul, growth::souls(general, tables()));
    ++general.star;
    update(me, general);
    did(me, Deed::promotes);
    return general;
}

// ---- Back to the first star

namespace {
struct ResetMonth {
    int64_t month = 0;
    StarResets resets;
    RECORD(month, resets)
};

StarResets& resetsOf(Player& me) {
    constexpr int64_t length = 30 * 86'400;
    auto& counted = me.the<ResetMonth>();
    const auto month = me.world.now() / length;
    if (std::exchange(counted.month, month) != month) counted.resets = {};
    return counted.resets;
}

void payCard(Player& me, std::optional<int64_t> timed) {
    if (!timed) return pay(me, Item::resetCard, 1);
    auto* stack = me.the<Belongings>().timed.find(*timed);
    if (!stack || stack->itemid != Item::timedResetCard || stack->amount < 1 || stack->ts <= me.world.now())
        refuse("限時武將重置卡不足");
    --stack->amount;
}
}  // namespace

CALL(General, getResetSoul, Player& me) { return toJson(resetsOf(me)); }

CALL(General, resetSoul, Player& me, int gid, int payment, std::optional<int64_t> timedCard) {
    auto general = ownGeneral(me, gid);
    auto& resets = resetsOf(me);
    const int office = me.role().office;
    if (office < growth::officeForReset) refuse("官職到達郡守開啟星級重置");
    if (!general.star) refuse("該武將沒有星級");
    const int price = payment == growth::card ? 0 : growth::goldForReset(office, resets);
    if (payment == growth::free && price) refuse("本月免費次數已用完");
    if (payment == growth::card) {
        payCard(me, timedCard);
    } else {
        pay(me, Item::money, price);
        resets = growth::afterReset(office, resets);
    }
    const int souls = growth::soulsOfReset(general, tables());
    grant(me, {{Item::soul, souls}});
    general.star = 0;
    general.awaken = GeneralRecord().awaken;
    general.showMe = general.showOther = 0;
    update(me, general);
    return Json::array({souls, price});
}

// ---- Bench and lieutenants

CALL(General, hide, Player& me, int gid) {
    auto general = ownGeneral(me, gid);
    general.hide = !general.hide;
    update(me, general);
    return general.hide;
}

CALL(General, setFuJiang, Player& me, int gid, int chosen) {
    const auto& all = me.the<Army>().generals;
    const auto lord = ownGeneral(me, gid);
    auto lieutenant = ownGeneral(me, chosen);
    const auto taken = std::ranges::count_if(all, [&](const auto& entry) { return entry.second.lord == gid; });
    if (all.size() < corps::generalsNeeded) refuse("擁有60名武將後開放軍團");
    if (lord.lord || taken >= corps::places(gid, tables())) refuse("該武將不能統帥更多副將");
    if (gid == chosen || !corps::isFree(lieutenant, all)) refuse("該武將不能擔任副將");
    if (!corps::ranksBelow(chosen, gid, tables()) && !corps::suits(chosen, gid, tables())) refuse("該武將不能擔任副將");
    lieutenant.lord = gid;
    update(me, lieutenant);
    return {};
}

CALL(General, delFuJiang, Player& me, int gid, int chosen) {
    auto lieutenant = ownGeneral(me, chosen);
    if (lieutenant.lord != gid) refuse("請選擇正確的武將");
    lieutenant.lord = 0;
    update(me, lieutenant);
    return {};
}

CALL(General, setArmyType, Player& me, int gid, int type) {
    auto general = ownGeneral(me, gid);
    if (!std::ranges::count(armsOf(gid, tables()), type)) refuse("該武將不能統領此兵種");
    if (me.role().rid) refuse("請在大廳調整兵種");
    general.armytype = type;
    update(me, general);
    return {};
}
}  // namespace practice
