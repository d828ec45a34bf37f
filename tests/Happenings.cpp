#include "Happenings.h"

#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "practice/Letters.h"
#include "practice/RoomMap.h"
#include "practice/players.h"
#include "practice/rules/chat.h"
#include "practice/rules/friends.h"
#include "practice/rules/purchases.h"
#include "practice/trade.h"

void Happenings::all(unsigned seed) {
    random.seed(seed);
    for (const auto happen : {&Happenings::goods, &Happenings::aGeneral, &Happenings::aLetter, &Happenings::people,
                              &Happenings::aPurchase, &Happenings::deeds, &Happenings::aRise})
        (this->*happen)();
}

void Happenings::goods() {
    practice::bring(me, {{Item::money, 300 + int(below(300))}, {Item::ug, 4000}, {Item::soul, 50}});
    const auto& items = me.the<practice::Belongings>().items;
    practice::bring(me, {{std::next(items.begin(), long(below(items.size())))->first, 3}});
}

void Happenings::aGeneral() {
    auto& generals = me.the<practice::Army>().generals;
    auto general = std::next(generals.begin(), long(below(generals.size())))->second;
    ++general.level;
    practice::update(me, general, true);
}

void Happenings::aLetter() { practice::write(me, "捷報", "將軍又打了勝仗。", {{Item::ug, 100}}); }

// One wants to be a friend, another one writes or goes.
void Happenings::people() {
    auto known = practice::everyPlayer(me.world);
    std::erase(known, &me);
    if (known.empty()) return;
    auto& other = *known[below(known.size())];
    if (!practice::areFriends(me, other.uid))
        practice::askForFriendship(other, me);
    else if (below(4))
        practice::sayTo(other, me, "今晚一起出征？");
    else
        practice::endFriendship(other, me);
}

void Happenings::aPurchase() {
    constexpr int packages = 6;
    practice::payOrder(me.world, practice::placeOrder(me, practice::yuan, 1 + int(below(packages))));
}

void Happenings::deeds() {
    for (const auto deed : {practice::Deed::conquers, practice::Deed::recruits, practice::Deed::buys,
                            practice::Deed::studies, practice::Deed::builds})
        practice::did(me, deed);
}

void Happenings::aRise() {
    ++me.role().level;
    me.push("Role@upInfo", {{"level", me.role().level}});
}
