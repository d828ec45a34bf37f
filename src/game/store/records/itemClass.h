#pragma once

// All that can be owned shares one row of ids.
enum class ItemClass { none, resource, counter, bagItem, equipment, general };

namespace Item {
constexpr int money = 1, ug = 2, coin = 3, food = 4, bow = 5, horse = 6;  // resources, named as in the player's record
constexpr int soul = 7, merit = 8, recruitOrder = 9, officePoint = 10, popularity = 11;
constexpr int foundingEdict = 12, medal = 13;
constexpr int generalExp = 41, lordExp = 42;

// Those of the bag that a rule names.
constexpr int buildingCard = 105, hallCard = 106, moraleCard = 107;  // of tactics
constexpr int meritBox = 301, tacticPack = 302, orangeBox = 307, purpleBox = 313;
constexpr int invitation = 304, invitationShard = 309, orangeShard = 310;
constexpr int lookPill = 305, resetCard = 306, timedResetCard = 312;
constexpr int partingLetter = 601, whiteFlag = 602, meritLedger = 603, warFlag = 604, snail = 605;
constexpr int firstPack = 704, lastPack = 707;
constexpr int cityToken = 801, lordToken = 802;  // for looks
constexpr int firstBubble = 901, lastBubble = 909;
}  // namespace Item

constexpr ItemClass isBagOrMainItem(int itemid) {
    if (itemid <= 0 || itemid >= 20'000) return ItemClass::none;
    if (itemid <= Item::horse || itemid == Item::officePoint) return ItemClass::resource;
    if (itemid == Item::popularity || itemid == Item::generalExp || itemid == Item::lordExp) return ItemClass::counter;
    if (itemid < 1000) return ItemClass::bagItem;
    return itemid < 10'000 ? ItemClass::equipment : ItemClass::general;
}
