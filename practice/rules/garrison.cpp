#include "garrison.h"

#include "Census.h"
#include "game/store/formulas/GeneralAttrTable.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/formulas/marching.h"
#include "practice/Army.h"
#include "practice/RoomPurse.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "purse.h"

namespace practice {
namespace {
int nextPlace(Player& lord, int cid) {
    int last = 0;
    for (const auto* general : standingIn(lord, cid))
        if (hasPlace(*general)) last = std::max(last, general->pos);
    return last + 1;
}

// In Luoyang the main cities have soldiers without end, and for nothing.
bool isBottomless(Room& room, int cid) {
    return room.the<RoomMap>().mode == GameMode::LYC && typeOf(room, cid) == CityType::mainCity;
}

int priceOf(const GeneralRecord& general) {
    const auto* arms = tables().cfg_armytype.find(general.armytype);
    return arms ? arms->cost : 0;
}
}  // namespace

int mostSoldiers(Player& lord, const GeneralRecord& general) {
    const auto& army = lord.the<Army>();
    const auto worth = getGeneralAllAttr(general, {army.generals, army.equips}, tables());
    return int(worth[Attr_Name::DaiBingShangXianShu]);
}

void lead(Player& lord, int gid, int cid, int soldiers) {
    auto& room = roomOf(lord);
    const auto& city = ownCity(lord, cid);
    const auto* known = lord.the<Army>().generals.find(gid);
    auto* share = garrisonOf(room, cid, lord.uid);
    if (!known || known->lord || known->teamid || !share) refuse("請選擇正確的武將");
    if (known->cid && known->cid != cid && known->armynum) refuse("武將不在此城");
    if (city.battleId) refuse("城池正在交戰");
    if (soldiers <= 0) return sendHome(lord, gid);
    if (known->cid != cid && standingIn(lord, cid).size() >= marching::mostArmies) refuse("您的城池最多容納18支隊伍");

    auto general = *known;
    const int more = std::min(soldiers, mostSoldiers(lord, general)) - general.armynum;
    if (room.the<RoomMap>().mode == GameMode::LYC) {
        if (!isBottomless(room, cid)) refuse("出師洛陽戰中非主城無法增減兵力");
        share->reserve += more;
        room.the<Census>().raised += more;
    } else {
        if (share->reserve < more) refuse("預備役不足");
        payCoin(lord, int64_t(more) * priceOf(general));
    }
    if (!hasPlace(general) || general.cid != cid) general.pos = nextPlace(lord, cid);
    general.cid = cid;
    general.armynum += more;
    update(lord, general);
}

bool leadAll(Player& lord, int cid, const std::vector<int>& gids) {
    auto& room = roomOf(lord);
    const bool pays = room.the<RoomMap>().mode != GameMode::LYC;
    bool any = false;
    for (const int gid : gids) {
        const auto* general = lord.the<Army>().generals.find(gid);
        const auto* share = garrisonOf(room, cid, lord.uid);
        if (!general || !share) continue;
        int more = mostSoldiers(lord, *general) - general->armynum;
        if (pays) more = std::min(more, share->reserve.whole());
        if (const int price = priceOf(*general); pays && price)
            more = int(std::min<int64_t>(more, lord.the<RoomPurse>().coin / price));
        if (more <= 0) continue;
        lead(lord, gid, cid, general->armynum + more);
        any = true;
    }
    return any;
}

bool fillUp(Player& lord, int cid) {
    std::vector<int> standing;
    for (const auto* general : standingIn(lord, cid)) standing.push_back(general->gid);
    return leadAll(lord, cid, standing);
}

void sendHome(Player& lord, int gid) {
    auto& room = roomOf(lord);
    const auto* known = lord.the<Army>().generals.find(gid);
    if (!known || known->teamid) refuse("請選擇正確的武將");
    const int cid = known->cid;
    if (!cid) return;
    if (ownCity(lord, cid).battleId) refuse("城池正在交戰");
    if (room.the<RoomMap>().mode == GameMode::LYC && !isBottomless(room, cid)) refuse("出師洛陽戰中非主城無法增減兵力");
    if (room.the<RoomMap>().mode != GameMode::LYC) payCoin(lord, -int64_t(known->armynum) * priceOf(*known));
    auto general = *known;
    letWait(general);
    update(lord, general);
    closeRanks(lord, cid);
}

void closeRanks(Player& lord, int cid) {
    int place = 0;
    for (const auto* standing : standingIn(lord, cid)) {
        if (!hasPlace(*standing) || standing->pos == ++place) continue;
        auto general = *standing;
        general.pos = place;
        update(lord, general);
    }
}

void station(Player& lord, GeneralRecord general, int cid, bool battle) {
    auto& room = roomOf(lord);
    const int soldiers = general.armynum;
    const bool full = standingIn(lord, cid).size() >= marching::mostArmies;
    general.teamid = 0;
    if (!soldiers || full) {
        letWait(general);
        if (!soldiers) return update(lord, general, battle);
        // They stay in the city as reserve.
        update(lord, general, true);
        auto share = *garrisonOf(room, cid, lord.uid);
        share.reserve += soldiers;
        return updateGarrison(room, share);
    }
    general.pos = nextPlace(lord, cid);
    general.cid = cid;
    update(lord, general, battle);
}
}  // namespace practice
