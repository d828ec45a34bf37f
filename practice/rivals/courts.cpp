#include "courts.h"

#include "game/store/formulas/offices.h"
#include "game/store/records/lords.h"
#include "names.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/palace.h"
#include "rivals.h"
#include "words.h"

// Rivals take part in the countries: they apply, invite, answer, rise and quarrel.
namespace practice {
namespace {
constexpr int64_t firstCourtier = 101, lastCourtier = 999;
constexpr int pauseFrom = 90, pauseTo = 240;  // seconds from one event to the next, for each player
constexpr int answerAfter = 12;               // a player doesn't wait long

Player& newCourtier(World& world, Dice& dice, int office) {
    int64_t uid = firstCourtier;
    while (world.players.contains(uid)) ++uid;
    auto& lord = world.players.try_emplace(uid, world, uid).first->second;
    lord.role() = {.uid = uid,
                   .uname = randomName(dice),
                   .level = 3 * office + dice.roll(4),  // at ten he leaves the second office
                   .force = 1 + dice.roll(4),
                   .office = office,
                   .officePoint = pointsIn(office, dice.roll(100)),
                   .camp = uid,
                   .createTs = world.now()};
    return lord;
}

void settleIn(World& world, Dice& dice, Realm& realm, int position, int office) {
    constexpr int year = 365 * 86'400;
    const auto uid = newCourtier(world, dice, office).uid;
    realm.members.push_back({.uid = uid, .position = position, .joinTs = world.now() - dice.roll(year)});
}

constexpr int64_t month = 30 * 86'400;

struct Beginning {
    const char* name;
    int type, seats, ministers, people, citizens, winTimes, officeLimit, levelLimit;
};
constexpr Beginning beginnings[] = {
    {"大虞", CountryRecord::empire, 10, 6, 200, 19, 3, 5, 20}, {"西涼", CountryRecord::kingdom, 8, 5, 200, 14, 1, 0, 0},
    {"南越", CountryRecord::kingdom, 7, 3, 220, 9, 0, 0, 0},   {"北燕", CountryRecord::kingdom, 5, 4, 12, 12, 0, 4, 15},
    {"東萊", CountryRecord::kingdom, 3, 1, 200, 5, 0, 0, 0},
};

CountryRecord countryOf(const Beginning& start, int64_t id) {
    return {.id = id,
            .name = start.name,
            .type = start.type,
            .peopleMax = start.people,
            .cabinetMax = start.seats,
            .winTimes = start.winTimes,
            .officeLimit = start.officeLimit,
            .levelLimit = start.levelLimit};
}

void people(World& world, Dice& dice, Realm& realm, const Beginning& start) {
    settleIn(world, dice, realm, CountryMember::ruler, start.type == CountryRecord::empire ? offices::emperor : 10);
    for (int i = 0; i < start.ministers; ++i) settleIn(world, dice, realm, CountryMember::minister, 5 + i % 4);
    for (int i = 0; i < start.citizens; ++i) settleIn(world, dice, realm, CountryMember::citizen, 2 + i % 4);
}

// This emperor is the third. The tally of each is what players have said of him: a tag, and how many chose it.
void reign(World& world, Dice& dice, Realm& empire) {
    const auto now = world.now();
    empire.country.point = countries::pointsOfReign;
    empire.country.inheritTs = now - month;
    empire.notice = "輕徭薄賦，與民休息。";
    empire.reigns = {{.uid = 2, .uname = randomName(dice), .ts = now - 3 * month, .tally = {{5, 31}, {16, 8}}},
                     {.uid = 3, .uname = randomName(dice), .ts = now - 2 * month, .tally = {{10, 44}}}};
    const auto& emperor = world.player(empire.members.front().uid).role();
    empire.reigns.push_back({.uid = emperor.uid,
                             .uname = emperor.uname,
                             .ts = empire.country.inheritTs,
                             .tally = {{9, 23}, {1, 17}, {14, 12}, {6, 5}}});
}

void fillPalace(World& world, Dice& dice, Realm& empire) {
    for (int i = 0; i < 2; ++i) {
        settleIn(world, dice, empire, CountryMember::consort, 3);
        const auto& lady = world.player(empire.members.back().uid).role();
        empire.palace.harem.info.push_back({lady.uid, lady.uname, lady.force, 3 + i});
        record(world, empire.palace, lady.uname, 3 + 4 * i);
        empire.palace.events.front().createTs -= (2 - i) * month / 10;
    }
}
}  // namespace

void settle(World& world, std::map<int64_t, Realm>& realms) {
    Dice dice;
    dice.seed(1, 0);
    for (const auto& start : beginnings) {
        const auto id = int64_t(realms.size()) + 1;
        auto& realm = realms[id];
        realm.country = countryOf(start, id);
        people(world, dice, realm, start);
        if (start.type != CountryRecord::empire) continue;
        reign(world, dice, realm);
        fillPalace(world, dice, realm);
    }
}

void succeed(World& world, const RoleRecord& winner) {
    auto& dice = world.the<Dice>();
    auto& emperor = newCourtier(world, dice, offices::emperor);
    emperor.role().uname = winner.uname;
    emperor.role().force = winner.force;
    emperor.role().level = winner.level;
    std::vector<Realm*> open;
    for (auto& [id, realm] : realmsOf(world))
        if (realm.country.type == CountryRecord::kingdom && !countries::isFull(describe(world, realm)))
            open.push_back(&realm);
    if (open.empty()) return;
    auto& chosen = *dice.any(open);
    join(chosen, emperor);
    grow(chosen);
    enthrone(emperor);
    world.push("Country@inherit", {{"king", emperor.role().uname}, {"country", chosen.country.name}});
}

// ---- What happens around a player

namespace {
struct AtCourt {
    int64_t nextTs = 0;
    RECORD(nextTs)
};

// Whether no player rules: only then does the server decide for the ruler.
bool isFree(const Realm& realm) {
    return std::ranges::none_of(realm.members, [](const auto& member) {
        return member.position == CountryMember::ruler && member.uid > lastCourtier;
    });
}

// Whether a player waits for the answer of a country without a player as its ruler.
bool awaits(const Realm& realm, int64_t uid) {
    return isFree(realm) && std::ranges::count(realm.applicants, uid, &CountryApplicant::uid);
}

class Court {
public:
    explicit Court(Player& player) : player(player), world(player.world), dice(world.the<Dice>()) {}

    void go() {
        if (auto* own = realmOf(player))
            inside(*own);
        else if (!answer())
            invite();
    }

private:
    bool plays(const CountryMember& member) const { return member.uid <= lastCourtier; }

    Realm& any() { return dice.any(realmsOf(world)).second; }

    CountryMember* anyAt(Realm& realm, int position) {
        std::vector<CountryMember*> found;
        for (auto& member : realm.members)
            if (plays(member) && member.position == position) found.push_back(&member);
        return found.empty() ? nullptr : dice.any(found);
    }

    // What the player has applied for. Three in four are welcome.
    bool answer() {
        for (auto& [id, realm] : realmsOf(world)) {
            if (!awaits(realm, player.uid)) continue;
            std::erase_if(realm.applicants, [this](const auto& one) { return one.uid == player.uid; });
            if (countries::isFull(describe(world, realm)) || !dice.roll(4)) {
                player.push("Country@refuseApply", {});
            } else {
                join(realm, player);
                player.push("Country@acceptApply", pairOf(player));
            }
            return true;
        }
        return false;
    }

    void invite() {
        auto& realm = any();
        if (!isFree(realm) || std::ranges::count(realm.invited, player.uid)) return;
        if (countries::isFull(describe(world, realm))) return;
        realm.invited.push_back(player.uid);
        player.push("Country@employ", CountryInvitation{realm.country.id});
    }

    void inside(Realm& own) {
        const int position = own.member(player.uid)->position;
        const bool leads = position <= CountryMember::minister;
        if (leads && answerInvitation(own)) return;
        switch (dice.roll(leads ? 6 : 12)) {
            case 0:
                return loseCitizen();
            case 1:
                return withdrawOne(own);
            case 2:
                return favour(own, position);
            case 3:
                return chat(own);
            default:
                leads ? applyTo(own) : chat(own);
        }
    }

    // Friends whom the player wants for his country.
    bool answerInvitation(Realm& own) {
        const auto invited = std::ranges::find_if(own.invited, isRival);
        if (invited == own.invited.end()) return false;
        auto& lord = world.player(*invited);
        own.invited.erase(invited);
        if (realmOf(lord) || countries::isFull(describe(world, own)) || !dice.roll(4))
            tellOfficers(world, own, "Country@refuseEmploy", {{"uid", lord.uid}, {"uname", lord.role().uname}});
        else
            tellOfficers(world, own, "Country@acceptEmploy", describe(world, join(own, lord)));
        return true;
    }

    void chat(Realm& own) {
        if (const auto* lord = anyAt(own, dice.roll(2) ? CountryMember::minister : CountryMember::citizen))
            sayInCountry(world.player(lord->uid), wordsOn(Topic::country, dice, own.said));
    }

    void loseCitizen() {
        if (const auto* citizen = anyAt(any(), CountryMember::citizen)) leaveCountry(world.player(citizen->uid));
    }

    void withdrawOne(Realm& own) {
        const auto one =
            std::ranges::find_if(own.applicants, [](const auto& known) { return known.uid <= lastCourtier; });
        if (one != own.applicants.end()) withdraw(world.player(one->uid));
    }

    // The ruler quarrels with the player, or takes him into the cabinet.
    void favour(Realm& own, int position) {
        if (position != CountryMember::citizen || !isFree(own)) return;
        auto& mine = *own.member(player.uid);
        const bool worthy = player.role().office >= countries::lowestMinister;
        if (worthy && own.count(CountryMember::minister) < own.country.cabinetMax) {
            mine.position = CountryMember::minister;
            return player.push("Country@promote", mine);
        }
        if (dice.roll(4)) return;
        player.push("Country@expel", {});
        leaveCountry(player);
    }

    void applyTo(Realm& own) {
        static const char* const words[] = {"願為主公效力", "久仰大名，特來投奔", "會種田，會打仗", "求收留，吃得不多",
                                            "帶兵來投，望收下"};
        constexpr size_t most = 20;
        if (own.applicants.size() >= most) return;
        auto& lord = stranger();
        const CountryApplicant applicant{lord.uid, lord.role().uname, own.country.id, dice.any(words)};
        own.applicants.push_back(applicant);
        tellOfficers(world, own, "Country@apply", applicant);
    }

    // Somebody without a country.
    Player& stranger() {
        for (auto lord = world.players.lower_bound(firstCourtier);
             lord != world.players.end() && lord->first <= lastCourtier; ++lord) {
            const auto hasApplied = [&](const auto& entry) {
                return std::ranges::count(entry.second.applicants, lord->first, &CountryApplicant::uid);
            };
            if (!realmOf(lord->second) && std::ranges::none_of(realmsOf(world), hasApplied)) return lord->second;
        }
        return newCourtier(world, dice, 2 + dice.roll(5));
    }

    Player& player;
    World& world;
    Dice& dice;
};

bool waits(Player& player) {
    return std::ranges::any_of(realmsOf(player.world),
                               [&](const auto& entry) { return awaits(entry.second, player.uid); });
}
}  // namespace

EACH_SECOND(Country, lordsAct) {
    for (auto* player : presentPlayers(world)) {
        auto& next = player->the<AtCourt>().nextTs;
        const auto now = world.now();
        const auto later = [&] { return now + pauseFrom + world.the<Dice>().roll(pauseTo - pauseFrom); };
        if (!next) next = later();
        if (next > now + answerAfter && waits(*player)) next = now + answerAfter;
        if (next > now) continue;
        next = later();
        Court(*player).go();
    }
}
}  // namespace practice
