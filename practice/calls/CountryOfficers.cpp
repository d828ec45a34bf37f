#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Weeks.h"
#include "practice/call.h"
#include "practice/rules/countries.h"
#include "practice/trade.h"

// What the officers of a country do, and what all its people do together.
namespace practice {
namespace {
// The caller's country, if he is at least that.
Realm& ledBy(Player& me, int position) {
    auto& realm = ownRealm(me);
    if (realm.member(me.uid)->position > position) refuse("您沒有這個權力");
    return realm;
}

CountryMember& memberAt(Realm& realm, int64_t uid, int position) {
    auto* member = realm.member(uid);
    if (!member || member->position != position) refuse("此人已不在其位");
    return *member;
}

void drop(Realm& realm, int64_t uid) {
    if (!std::erase_if(realm.applicants, [uid](const auto& applicant) { return applicant.uid == uid; }))
        refuse("此人已取消申請");
}
}  // namespace

CALL(Country, getApplyList, Player& me) { return ledBy(me, CountryMember::minister).applicants; }

CALL(Country, acceptApply, Player& me, int64_t uid) {
    auto& realm = ledBy(me, CountryMember::minister);
    if (countries::isFull(describe(me.world, realm))) refuse("國民人數已滿");
    drop(realm, uid);
    auto& applicant = me.world.player(uid);
    const auto citizen = describe(me.world, join(realm, applicant));
    applicant.push("Country@acceptApply", pairOf(applicant));
    return citizen;
}

CALL(Country, refuseApply, Player& me, int64_t uid) {
    drop(ledBy(me, CountryMember::minister), uid);
    me.world.player(uid).push("Country@refuseApply", {});
    return {};
}

CALL(Country, setApplyLimit, Player& me, int office, int level) {
    auto& country = ledBy(me, CountryMember::ruler).country;
    if (office < 0 || level < 0) refuse("條件不正確");
    country.officeLimit = office;
    country.levelLimit = level;
    return {};
}

CALL(Country, employ, Player& me, int64_t uid) {
    auto& realm = ledBy(me, CountryMember::minister);
    auto& wanted = me.world.player(uid);
    if (realmOf(wanted)) refuse("此人已有國家");
    if (countries::isFull(describe(me.world, realm))) refuse("國民人數已滿");
    if (std::ranges::count(realm.invited, uid)) refuse("已經邀請過此人");
    realm.invited.push_back(uid);
    wanted.push("Country@employ", CountryInvitation{realm.country.id});
    return {};
}

// ---- The cabinet and the people

CALL(Country, promote, Player& me, int64_t uid) {
    auto& realm = ledBy(me, CountryMember::ruler);
    auto& citizen = memberAt(realm, uid, CountryMember::citizen);
    if (describe(me.world, citizen).office < countries::lowestMinister) refuse("官職達到縣長才能進入內閣");
    if (realm.count(CountryMember::minister) >= realm.country.cabinetMax) refuse("內閣人數已滿");
    citizen.position = CountryMember::minister;
    me.world.player(uid).push("Country@promote", citizen);
    return {};
}

CALL(Country, revoke, Player& me, int64_t uid) {
    auto& minister = memberAt(ledBy(me, CountryMember::ruler), uid, CountryMember::minister);
    minister.position = CountryMember::citizen;
    me.world.player(uid).push("Country@revoke", minister);
    return {};
}

CALL(Country, expel, Player& me, int64_t uid) {
    memberAt(ledBy(me, CountryMember::minister), uid, CountryMember::citizen);
    auto& expelled = me.world.player(uid);
    expelled.push("Country@expel", {});
    leaveCountry(expelled);
    return {};
}

CALL(Country, givePoint, Player& me, int64_t uid, int points) {
    auto& realm = ledBy(me, CountryMember::ruler);
    auto* member = realm.member(uid);
    if (realm.country.type != CountryRecord::empire) refuse("只有皇帝才能發放積分");
    if (!member || member->position > CountryMember::minister) refuse("此人已不在其位");
    if (points <= 0 || points > realm.country.point) refuse("請輸入正確的數值");
    if (member->point + points > countries::pointsOfMember) refuse("每人最多被發200積分");
    realm.country.point -= points;
    member->point += points;
    auto& rewarded = me.world.player(uid);
    rewarded.role().officePoint += points;
    rewarded.push("Role@upInfo", {{"officePoint", rewarded.role().officePoint}});
    return {};
}

// ---- The affairs of the week: somebody of the country unifies the realm

namespace {
// The lords whom the server plays manage it by Wednesday.
bool isDone(World& world, const Realm& realm) {
    const auto begin = weekOf(world.now());
    const auto hasWon = [&](const CountryMember& member) {
        const auto known = world.players.find(member.uid);
        return known != world.players.end() && known->second.the<Weeks>().reports.contains(begin) &&
               known->second.the<Weeks>().reports.at(begin).win > 0;
    };
    return world.now() >= begin + 2 * 86'400 || std::ranges::any_of(realm.members, hasWon);
}

Affairs& affairsOf(World& world, Realm& realm) {
    if (const auto begin = weekOf(world.now()); realm.affairs.week != begin) realm.affairs = {begin, {}};
    return realm.affairs;
}
}  // namespace

CALL(Country, getCountryTask, Player& me, int64_t /*ruler*/) {
    auto& realm = ownRealm(me);
    const auto& affairs = affairsOf(me.world, realm);
    const int done = isDone(me.world, realm);
    const int64_t fetched = std::ranges::count(affairs.rewarded, me.uid) ? affairs.week : 0;
    return CountryAffairs{.notice = realm.notice, .endTs = affairs.week + week, .tasks = {{done, done, fetched}}};
}

CALL(Country, getTaskAward, Player& me, int /*task*/) {
    auto& realm = ownRealm(me);
    auto& rewarded = affairsOf(me.world, realm).rewarded;
    if (!isDone(me.world, realm)) refuse("國務尚未完成");
    if (std::ranges::count(rewarded, me.uid)) refuse("獎勵已領取");
    rewarded.push_back(me.uid);
    grant(me, {{Item::soul, countries::soulsOfTask}});
    return {};
}

CALL(Country, setCountryNotice, Player& me, std::string notice) {
    if (utf8len(notice) > countries::longestNotice) refuse("文字太長");
    ledBy(me, CountryMember::ruler).notice = notice;
    return {};
}
}  // namespace practice
