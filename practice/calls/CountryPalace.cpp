#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/Letters.h"
#include "practice/call.h"
#include "practice/rules/countries.h"
#include "practice/rules/palace.h"
#include "practice/tables.h"
#include "practice/trade.h"

// The emperor's harem. Everybody hears what happens there.
namespace practice {
namespace {
Palace& ownPalace(Player& me) {
    auto& realm = ownRealm(me);
    if (!reigns(realm, me.uid)) refuse("只有皇帝才有後宮");
    return today(me.world, realm.palace);
}

Consort& consortIn(Palace& palace, int64_t uid) {
    const auto found = std::ranges::find(palace.harem.info, uid, &Consort::uid);
    if (found == palace.harem.info.end()) refuse("此人已不在宮中");
    return *found;
}
}  // namespace

CALL(Country, getConcubines, Player& me) {
    auto* empire = empireOf(me.world);
    return empire ? Json(today(me.world, empire->palace).harem) : Json();
}

CALL(Country, getConcubinesEvent, Player& me) {
    auto* empire = empireOf(me.world);
    return empire ? Json(empire->palace.events) : Json::array();
}

CALL(Country, canonized, Player& me, int64_t uid) {
    auto& palace = ownPalace(me);
    auto& realm = ownRealm(me);
    auto& chosen = me.world.player(uid);
    if (palace.harem.info.size() >= countries::mostConsorts) refuse("後宮已滿");
    if (std::ranges::count(palace.fled, uid)) refuse("此人已逃離後宮，您無法再冊封");
    if (auto* former = realmOf(chosen); former && former != &realm) refuse("此人已有國家");
    if (!realm.member(uid)) join(realm, chosen);
    if (realm.member(uid)->position == CountryMember::consort) refuse("此人已在宮中");
    if (realm.member(uid)->position != CountryMember::citizen) refuse("只能冊封您的國民");
    realm.member(uid)->position = CountryMember::consort;
    palace.harem.info.push_back({uid, chosen.role().uname, chosen.role().force, 0});
    write(chosen, "冊封詔書", "皇上封您為夫人，即日入宮。", {}, MailRecord::consort);
    return {};
}

CALL(Country, playWithConcubines, Player& me, int64_t uid) {
    auto& palace = ownPalace(me);
    auto& consort = consortIn(palace, uid);
    if (palace.harem.playnum >= countries::mostSummons) refuse("今日召幸次數已用完");
    ++palace.harem.playnum;
    ++consort.play;
    const auto& [event, row] = me.world.the<Dice>().any(tables().cfg_concubine);
    record(me.world, palace, consort.uname, event);
    bring(me, row.award);
    return {{"eid", event}};
}

CALL(Country, depose, Player& me, int64_t uid) {
    auto& palace = ownPalace(me);
    consortIn(palace, uid);
    if (palace.harem.dismiss) refuse("今日已廢黜過一位夫人");
    ++palace.harem.dismiss;
    std::erase_if(palace.harem.info, [uid](const auto& consort) { return consort.uid == uid; });
    if (auto* member = ownRealm(me).member(uid)) member->position = CountryMember::citizen;  // she stays in the country
    return {};
}

// A consort flees: she bribes the eunuchs, and leaves the country.
CALL(Country, concubineRun, Player& me) {
    auto& realm = ownRealm(me);
    consortIn(realm.palace, me.uid);
    pay(me, Item::ug, prices::escape);
    realm.palace.fled.push_back(me.uid);
    leaveCountry(me);
    me.push("Country@expel", {});
    me.push("Role@upInfo", {{"ug", me.role().ug}});
    return {};
}
}  // namespace practice
