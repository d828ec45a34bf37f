#include <algorithm>

#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
// The order in which the members of the camp defend a city. In the contest their lord decides it.
CALL(Emperor, setQueue, Player& me, int cid, std::vector<int> positions) {
    auto city = ownCity(me, cid);
    const auto& map = roomOf(me).the<RoomMap>();
    if (map.mode == GameMode::EMPEROR && map.roles.find(me.uid)->position != 1) refuse("只有諸侯才能這樣做");
    if (!std::ranges::is_permutation(positions, std::vector{1, 2, 3})) refuse("目前無法這麼做");
    city.queue = asText(positions);
    update(roomOf(me), city);
    return {};
}

CALL(Emperor, getMyGovernment, Player& me) {
    auto waiting = Json::array();
    auto& map = roomOf(me).the<RoomMap>();
    for (const auto& [cid, events] : map.governments)
        if (map.cities.find(cid)->camp == me.role().camp)
            for (const auto& event : events) waiting.push_back(event);
    return waiting;
}

CALL(Emperor, getCityGovernment, Player& me, int cid) {
    ownCity(me, cid);
    return roomOf(me).the<RoomMap>().governments[cid];
}

// The answer is empty, as the client works out the price and the reward itself.
CALL(Emperor, getGovernmentAward, Player& me, int64_t id, int way) {
    for (auto& [cid, events] : roomOf(me).the<RoomMap>().governments)
        for (const auto& event : events) {
            if (event.id != id) continue;
            ownCity(me, cid);
            const auto& row = *tables().cfg_government.find(event.govid);
            const std::string* const ways[] = {&row.typeA, &row.typeB, &row.typeC};
            if (way < 1 || way > 3 || ways[way - 1]->empty()) refuse("目前無法這麼做");
            const Award costs[] = {{row.item1, row.count1}, {row.item2, row.count2}, {row.item3, row.count3}};
            const Award gains[] = {
                {row.getItem1, row.getCount1}, {row.getItem2, row.getCount2}, {row.getItem3, row.getCount3}};
            const auto chosen = size_t(way - 1);
            if (const auto& cost = costs[chosen]; cost.itemid) pay(me, cost.itemid, cost.amount);
            if (const auto& gain = gains[chosen]; gain.itemid) grant(me, {gain});
            std::erase_if(events, [id](const auto& other) { return other.id == id; });
            return {};
        }
    refuse("政務已處理");
}

namespace {
const Added weekendQueue("WGEmperor@setQueue", answering(setQueue));
const Added luoyangQueue("WGLuoyang@setQueue", answering(setQueue));
}  // namespace
}  // namespace practice
