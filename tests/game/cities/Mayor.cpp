#include "Mayor.h"

#include "core/tell.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "practice/Belongings.h"
#include "practice/rules/Buildings.h"

Mayor::Mayor(int mode) {
    enterRoom(mode);
    for (const auto& [cid, city] : room().the<practice::RoomMap>().cities)
        if (!home && practice::garrisonOf(room(), cid, me().uid)) home = cid;
    purse().coin = 10'000'000;
}

Mayor& Mayor::enter() {
    tell(EnterCity{.cid = home});
    settle().frame();
    return *this;
}

practice::RoomPurse& Mayor::purse() { return me().the<practice::RoomPurse>(); }
GarrisonRecord& Mayor::share() { return *practice::garrisonOf(room(), home, me().uid); }
std::vector<BuildingRecord>& Mayor::buildings() { return room().the<practice::Buildings>().cities[home]; }

Mayor& Mayor::build(int position, int bid) {
    buildings().push_back({.id = server().world.newId(), .cid = home, .position = position, .bid = bid});
    return *this;
}

Mayor& Mayor::hold(int item, int amount) {
    const auto& stack = me().the<practice::Belongings>().items.update({{"itemid", item}, {"amount", amount}});
    the<Bag>().updateItem(stack);
    return *this;
}
