#include "countries.h"

#include "game/store/formulas/offices.h"
#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rivals/courts.h"

namespace practice {
namespace {
constexpr int seats = 10, citizens = 200;  // of a new country
constexpr int moreSeats = 2, moreCitizens = 20;
constexpr int fewSeats = 8;  // so few are restored to those of a new one
}  // namespace

CountryMember* Realm::member(int64_t uid) {
    const auto found = std::ranges::find(members, uid, &CountryMember::uid);
    return found == members.end() ? nullptr : &*found;
}

int Realm::count(int position) const { return int(std::ranges::count(members, position, &CountryMember::position)); }

std::map<int64_t, Realm>& realmsOf(World& world) {
    auto& all = world.the<Realms>().all;
    if (all.empty()) settle(world, all);
    return all;
}

Realm* empireOf(World& world) {
    for (auto& [id, realm] : realmsOf(world))
        if (realm.country.type == CountryRecord::empire) return &realm;
    return nullptr;
}

Realm* realmOf(Player& player) {
    for (auto& [id, realm] : realmsOf(player.world))
        if (realm.member(player.uid)) return &realm;
    return nullptr;
}

Realm& ownRealm(Player& player) {
    auto* realm = realmOf(player);
    if (!realm) refuse("您還沒有國家");
    return *realm;
}

bool reigns(Realm& realm, int64_t uid) {
    const auto* member = realm.member(uid);
    return realm.country.type == CountryRecord::empire && member && member->position == CountryMember::ruler;
}

Realm& realm(World& world, int64_t id) {
    const auto found = realmsOf(world).find(id);
    if (found == realmsOf(world).end()) refuse("這個國家已不存在");
    return found->second;
}

// ---- As clients see them

CountryMember describe(World& world, const CountryMember& member) {
    auto described = member;
    if (const auto known = world.players.find(member.uid); known != world.players.end()) {
        const auto& role = known->second.role();
        described.uname = role.uname;
        described.office = role.office;
        described.level = role.level;
        described.force = role.force;
        described.officePoint = role.officePoint;
    }
    return described;
}

CountryRecord describe(World& world, const Realm& realm) {
    auto country = realm.country;
    country.people = realm.count(CountryMember::citizen);
    country.cabinet = realm.count(CountryMember::minister);
    const auto ruler = std::ranges::find(realm.members, int(CountryMember::ruler), &CountryMember::position);
    if (ruler == realm.members.end()) return country;
    const auto known = describe(world, *ruler);
    country.uid = known.uid;
    country.uname = known.uname;
    country.office = known.office;
    return country;
}

Json pairOf(Player& player) {
    auto* realm = realmOf(player);
    if (!realm) return {};
    auto country = describe(player.world, *realm);
    if (player.role().office == offices::emperor && country.uid != player.uid) country.inheritTs = 0;
    return {{"country", country}, {"member", describe(player.world, *realm->member(player.uid))}};
}

std::vector<Player*> lordsOf(World& world, const Realm& realm, int lowest) {
    std::vector<Player*> lords;
    for (const auto& member : realm.members)
        if (const auto known = world.players.find(member.uid);
            known != world.players.end() && member.position <= lowest)
            lords.push_back(&known->second);
    return lords;
}

void tellOfficers(World& world, const Realm& realm, const std::string& handler, const Json& data) {
    for (auto* officer : lordsOf(world, realm, CountryMember::minister)) officer->push(handler, data);
}

// ---- Joining and leaving

CountryMember& join(Realm& realm, Player& player) {
    if (realmOf(player)) refuse("此人已有國家");
    if (realm.count(CountryMember::citizen) >= realm.country.peopleMax) refuse("國民人數已滿");
    withdraw(player);
    for (auto& [id, other] : realmsOf(player.world)) std::erase(other.invited, player.uid);
    return realm.members.emplace_back(
        CountryMember{.uid = player.uid, .position = CountryMember::citizen, .joinTs = player.world.now()});
}

void leaveCountry(Player& player, int64_t heir) {
    auto& realm = ownRealm(player);
    const auto gone = *realm.member(player.uid);
    CountryDeparture departure{realm.country.id, player.uid, gone.position, player.role().uname};
    if (gone.position == CountryMember::ruler) {
        auto* next = realm.member(heir);
        if (!next || next->position != CountryMember::minister) refuse("請先傳位給內閣成員");
        next->position = CountryMember::ruler;
        departure.uname = describe(player.world, *next).uname;
    }
    std::erase_if(realm.members, [&](const auto& member) { return member.uid == player.uid; });
    std::erase_if(realm.palace.harem.info, [&](const auto& consort) { return consort.uid == player.uid; });
    player.world.push("Country@quit", departure);
}

void withdraw(Player& player) {
    for (auto& [id, realm] : realmsOf(player.world)) {
        const auto mine = std::ranges::find(realm.applicants, player.uid, &CountryApplicant::uid);
        if (mine == realm.applicants.end()) continue;
        const auto withdrawn = *mine;
        realm.applicants.erase(mine);
        tellOfficers(player.world, realm, "Country@cancelApply", withdrawn);
    }
}

// ---- Thrones

Realm& found(Player& ruler, const std::string& name) {
    auto& world = ruler.world;
    if (realmOf(ruler)) leaveCountry(ruler);
    withdraw(ruler);
    const auto id = world.newId();
    auto& realm = realmsOf(world)[id];
    realm.country = {
        .id = id, .name = name, .type = CountryRecord::kingdom, .peopleMax = citizens, .cabinetMax = seats};
    realm.members.push_back({.uid = ruler.uid, .position = CountryMember::ruler, .joinTs = world.now()});
    return realm;
}

void grow(Realm& realm) {
    auto& country = realm.country;
    country.cabinetMax = country.cabinetMax < fewSeats ? seats : country.cabinetMax + moreSeats;
    country.peopleMax += moreCitizens;
}

namespace {
// A harem ends with the reign.
void closePalace(Realm& realm) {
    realm.palace = {};
    for (auto& member : realm.members)
        if (member.position == CountryMember::consort) member.position = CountryMember::citizen;
}

// The former emperor is a prince from now on.
void dethrone(World& world, Realm& realm, int64_t successor) {
    realm.country.type = CountryRecord::kingdom;
    realm.country.point = 0;
    closePalace(realm);
    for (auto* lord : lordsOf(world, realm)) {
        if (lord->uid == successor || lord->role().office != offices::emperor) continue;
        lord->role().office = offices::emperor - 1;
        lord->push("Role@upInfo", lord->role());
        if (!isRival(lord->uid)) write(*lord, "退位詔書", "新帝登基，您退居諸侯之位。江山仍在，來日可期。", {});
    }
}

void fall(World& world, const Realm& realm) {
    for (auto* lord : lordsOf(world, realm)) lord->push("Country@expel", {{"country", realm.country.id}});
    world.push("Country@destroy", {{"country", realm.country.name}});
}

// The lowest of the cabinet has to go back to the people.
void loseSeat(World& world, Realm& realm) {
    if (realm.count(CountryMember::minister) <= --realm.country.cabinetMax) return;
    CountryMember* lowest = nullptr;
    const auto office = [&](const CountryMember& member) { return describe(world, member).office; };
    for (auto& member : realm.members)
        if (member.position == CountryMember::minister && (!lowest || office(member) < office(*lowest)))
            lowest = &member;
    lowest->position = CountryMember::citizen;
}
}  // namespace

void enthrone(Player& emperor) {
    auto& world = emperor.world;
    auto& own = ownRealm(emperor);
    const bool reignsOn = reigns(own, emperor.uid);  // with all who live in his palace
    for (auto& [id, realm] : realmsOf(world)) {
        if (realm.country.type == CountryRecord::empire && !reignsOn) dethrone(world, realm, emperor.uid);
        if (&realm != &own) loseSeat(world, realm);
    }
    std::erase_if(realmsOf(world), [&](const auto& entry) {
        if (entry.second.country.cabinetMax > 0) return false;
        fall(world, entry.second);
        return true;
    });

    for (auto& member : own.members) {
        if (member.position == CountryMember::ruler) member.position = CountryMember::minister;
        member.point = 0;
    }
    own.member(emperor.uid)->position = CountryMember::ruler;
    own.country.type = CountryRecord::empire;
    own.country.point = countries::pointsOfReign;
    own.country.inheritTs = world.now();
    ++own.country.winTimes;
    own.reigns.push_back({.uid = emperor.uid, .uname = emperor.role().uname, .ts = world.now()});
}
}  // namespace practice
