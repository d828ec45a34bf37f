#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/rules/countries.h"
#include "practice/trade.h"

// A player and the countries: joining, leaving, founding.
namespace practice {
namespace {
void checkText(const std::string& text, int longest) {
    if (utf8len(text) > longest) refuse("文字太長");
    if (countries::hasRefusedSigns(text)) refuse("包含非法字符");
}
}  // namespace

CALL(Country, getMyCountry, Player& me) { return pairOf(me); }

CALL(Country, getCountryList, Player& me) {
    auto list = Json::array();
    for (const auto& [id, realm] : realmsOf(me.world)) list.push_back(describe(me.world, realm));
    return list;
}

CALL(Country, getKingList, Player& me, int64_t country) {
    auto kings = Json::array();
    if (!country) return kings;
    for (const auto& reign : realm(me.world, country).reigns)
        kings.push_back({{"uid", reign.uid}, {"uname", reign.uname}, {"ts", reign.ts}, {"tag", asText(reign.tally)}});
    return kings;
}

CALL(Country, getMember, Player& me, int64_t country) {
    auto members = realm(me.world, country).members;
    std::ranges::stable_sort(members, {}, &CountryMember::position);
    auto list = Json::array();
    for (const auto& member : members) list.push_back(describe(me.world, member));
    return list;
}

// ---- Joining

CALL(Country, getMyApply, Player& me) {
    for (const auto& [id, realm] : realmsOf(me.world))
        for (const auto& applicant : realm.applicants)
            if (applicant.uid == me.uid) return applicant;
    return {};
}

CALL(Country, getMyEmployList, Player& me) {
    auto invitations = Json::array();
    for (const auto& [id, realm] : realmsOf(me.world))
        if (std::ranges::count(realm.invited, me.uid)) invitations.push_back(CountryInvitation{id});
    return invitations;
}

// One at a time: a former one is withdrawn.
CALL(Country, apply, Player& me, int64_t country, std::string message) {
    auto& wanted = realm(me.world, country);
    checkText(message, countries::longestMessage);
    if (realmOf(me)) refuse("您已有國家");
    if (!countries::admitsOffice(wanted.country, me.role().office) ||
        !countries::admitsLevel(wanted.country, me.role().level))
        refuse("您不滿足入國條件");
    withdraw(me);
    const CountryApplicant mine{me.uid, me.role().uname, country, message};
    wanted.applicants.push_back(mine);
    tellOfficers(me.world, wanted, "Country@apply", mine);
    return mine;
}

CALL(Country, cancelApply, Player& me) {
    withdraw(me);
    return {};
}

CALL(Country, acceptEmploy, Player& me, int64_t country) {
    auto& inviting = realm(me.world, country);
    if (!std::ranges::count(inviting.invited, me.uid)) refuse("邀請已失效");
    const auto citizen = describe(me.world, join(inviting, me));
    tellOfficers(me.world, inviting, "Country@acceptEmploy", citizen);
    return pairOf(me);
}

CALL(Country, refuseEmploy, Player& me, int64_t country) {
    auto& inviting = realm(me.world, country);
    if (!std::erase(inviting.invited, me.uid)) refuse("邀請已失效");
    tellOfficers(me.world, inviting, "Country@refuseEmploy", {{"uid", me.uid}, {"uname", me.role().uname}});
    return {};
}

CALL(Country, quit, Player& me, std::optional<int64_t> heir) {
    if (reigns(ownRealm(me), me.uid)) refuse("皇帝不能離開自己的國家");
    leaveCountry(me, heir.value_or(0));
    return {};
}

// ---- Founding and inheriting

CALL(Country, create, Player& me, std::string name) {
    checkText(name, countries::longestName);
    if (name.empty() || cantSetName(name)) refuse("請輸入正確的新名字");
    for (const auto& [id, realm] : realmsOf(me.world))
        if (realm.country.name == name) refuse("國號已被使用");
    auto* former = realmOf(me);
    if (former && former->member(me.uid)->position == CountryMember::ruler) refuse("您已是一國之君");
    const bool emperor = me.role().office == offices::emperor;
    if (!emperor) pay(me, Item::foundingEdict, 1);
    auto& realm = found(me, name);
    if (emperor) {
        enthrone(me);
        me.world.push("Country@create", {{"king", me.role().uname}, {"country", name}});
    }
    return describe(me.world, realm);
}

CALL(Country, inherit, Player& me, int way) {
    enum { asEmperor = 1, byEdict };
    auto& realm = ownRealm(me);
    if (way == byEdict) {
        pay(me, Item::foundingEdict, 1);
        grow(realm);
        return {};
    }
    if (me.role().office != offices::emperor) refuse("只有皇帝才能繼承國家");
    if (reigns(realm, me.uid) && realm.country.inheritTs) refuse("您已是這個國家的皇帝");
    grow(realm);
    enthrone(me);
    me.world.push("Country@inherit", {{"king", me.role().uname}, {"country", realm.country.name}});
    return {};
}

// ---- What is said of the emperor

namespace {
Reign& reignOf(World& world) {
    auto* empire = empireOf(world);
    if (!empire || empire->reigns.empty()) refuse("如今沒有皇帝");
    return empire->reigns.back();
}

void say(Reign& reign, int tag, int by) {
    const auto known = std::ranges::find(reign.tally, tag, &TagCount::tag);
    if (known == reign.tally.end())
        reign.tally.push_back({tag, by});
    else
        known->count += by;
}
}  // namespace

CALL(Country, getEmperorTag, Player& me) {
    const auto& reign = reignOf(me.world);
    const auto said = reign.opinions.find(me.uid);
    const auto mine = said == reign.opinions.end() ? "" : asText(said->second);
    return {{"kingId", reign.uid}, {"myTag", mine}, {"kingTag", asText(reign.tally)}};
}

CALL(Country, addTag, Player& me, int64_t king, std::vector<int> tags) {
    auto& reign = reignOf(me.world);
    if (reign.uid != king) refuse("皇帝已經更替");
    if (tags.size() > countries::mostTags) refuse("最多選擇三個評價標籤");
    for (const int tag : tags)
        if (std::ranges::count(tags, countries::opposite(tag)) || std::ranges::count(tags, tag) > 1)
            refuse("與已選標籤的意思衝突");
    auto& mine = reign.opinions[me.uid];
    for (const int tag : mine) say(reign, tag, -1);
    for (const int tag : tags) say(reign, tag, 1);
    mine = tags;
    return {};
}
}  // namespace practice
