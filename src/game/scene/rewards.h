#pragma once
#include "core/text.h"
#include "game/store/rewards.h"

struct EquipRecord;

// What a reply has granted or charged: taken over, and the gains shown in one toast below the heading, if there is one.
//     claim({"Cdkey@getCdkeyGift", uid, code}, [](const Json& gifts) { addItemArry(from<Rewards>(gifts)); });
void addItemArry(const Rewards& rewards, const RteList& heading = {});

// The same for a single reward, by its id. A price shows no toast: `addItem(Item::money, -96)`.
void addItem(int itemid, int64_t amount);

// A piece of equipment that comes with its levels, as from a shop. One that goes is a cost with its record's id.
void addEquip(const EquipRecord& piece);
void tellOfEquip(const EquipRecord& piece);  // its toast alone

// For a screen with a message of its own: puts the rewards into the store without a toast, and returns the gains to
// tell of. Equal goods are added up; costs, and cards that are dealt, are left out.
Rewards takeOver(const Rewards& rewards);
std::vector<RteList> inWords(const Rewards& gains);
void tellOfGains(const Rewards& rewards);  // the toast alone, for what has been received before

// New generals and souls that are won. A listener that deals their cards returns true; otherwise the toast lists them.
struct CardsWon {
    const Rewards& cards;
};
