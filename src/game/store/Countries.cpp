#include "Countries.h"

#include <algorithm>

#include "ChatHistory.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "chatFlags.h"
#include "core/tell.h"
#include "formulas/countries.h"

static const OfPlayer<Countries> ofPlayer;

namespace {
void turnOnChannel() {
    auto flags = chatFlags();
    flags.back() = '1';
    keepChatFlags(flags);
}
}  // namespace

const CountryRecord* Countries::empire() const {
    const auto found = std::find_if(all.rbegin(), all.rend(),
                                    [](const auto& country) { return country.type == CountryRecord::empire; });
    return found == all.rend() ? nullptr : &*found;
}

bool Countries::invites(int64_t country) const {
    return std::ranges::find(invitations, country, &CountryInvitation::country) != invitations.end();
}

std::vector<CountryMember> Countries::membersAt(int position) const {
    std::vector<CountryMember> found;
    std::ranges::copy_if(members, std::back_inserter(found),
                         [position](const auto& member) { return member.position == position; });
    return found;
}

const CountryMember* Countries::member(int64_t uid) const {
    const auto found = std::ranges::find(members, uid, &CountryMember::uid);
    return found == members.end() ? nullptr : &*found;
}

bool Countries::isConsort(int64_t uid) const { return std::ranges::count(harem.info, uid, &Consort::uid); }

void Countries::initAll(const Json& reply) {
    all = from<std::vector<CountryRecord>>(reply);
    departed.clear();
}

void Countries::initEmperors(const Json& reply) {
    emperors = from<std::vector<PastEmperor>>(reply);
    std::ranges::stable_sort(emperors, {}, &PastEmperor::ts);
    for (const auto& known : emperors) reputation[known.uid] = known.tag;  // of the latest reign, if there are more
}

void Countries::initMine(const Json& reply) {
    if (moved.isNewerThanAnswer()) return;
    mine = from<MyCountry>(reply);
    const bool isNew = the<RoleState>().country != mine.country.id;
    the<RoleState>().updateCountryId(mine.country.id, belongs() ? mine.member.position : CountryMember::citizen);
    if (isNew) the<ChatHistory>().tellAnew();  // until now the chat strip has left out what the country says
}

void Countries::initMembers(const Json& reply) {
    members = from<std::vector<CountryMember>>(reply);
    std::ranges::stable_sort(members, {}, [](const auto& member) {
        return member.position == CountryMember::citizen ? member.joinTs : 0;  // the others stay as they are
    });
    departed.clear();
    if (const auto* me = member(the<RoleState>().uinfo.uid)) {
        mine.member = *me;
        the<RoleState>().updateCountryId(mine.country.id, me->position);
    }
}

void Countries::initHarem(const Json& reply) { harem = from<Harem>(reply); }

// The country as it is listed, and as the player's own.
template <class Act>
void Countries::change(int64_t country, Act act) {
    for (auto& listed : all)
        if (listed.id == country) act(listed);
    if (mine.country.id == country) act(mine.country);
}

// ---- The player

void Countries::settleIn(const MyCountry& country) {
    const bool isNew = mine.country.id != country.country.id;
    mine = country;
    moved.came();
    the<RoleState>().updateCountryId(mine.country.id, mine.member.position);
    if (isNew) the<ChatHistory>().changeCountry();
    applied = {};
    invitations.clear();
    newInvitation = false;
    tell(CountriesChanged{});
}

void Countries::rule(const CountryRecord& founded) {
    const auto& role = the<RoleState>().uinfo;
    settleIn({founded,
              {.uid = role.uid,
               .uname = role.uname,
               .position = CountryMember::ruler,
               .office = role.office,
               .level = role.level,
               .force = role.force}});
}

void Countries::join(const MyCountry& joined) {
    const auto id = joined.country.id;
    if (!id) return;
    turnOnChannel();
    if (mine.country.id != id) change(id, [](auto& country) { countries::count(country, CountryMember::citizen, 1); });
    departed.erase({id, the<RoleState>().uinfo.uid});
    settleIn(joined);
}

void Countries::leave(const std::string& heir) {
    const auto former = std::exchange(mine, {});
    moved.came();
    members.clear();
    applicants.clear();
    newApplicant = false;
    affairs = {};
    the<RoleState>().updateCountryId(0);
    the<ChatHistory>().changeCountry();
    depart({former.country.id, the<RoleState>().uinfo.uid, former.member.position, heir});
}

// ---- The others

namespace {
// The minister to whom a king has left his throne, who may be the player.
void crown(Countries& known, const std::string& heir) {
    const auto succeed = [](CountryMember& member) {
        if (member.position == CountryMember::minister) member.position = CountryMember::ruler;
    };
    for (auto& member : known.members)
        if (member.uname == heir) succeed(member);
    if (the<RoleState>().uinfo.uname == heir) succeed(known.mine.member);
    the<RoleState>().updateCountryId(known.mine.country.id, known.mine.member.position);
}
}  // namespace

void Countries::welcome(CountryMember citizen) {
    forgetApplicant(citizen.uid);
    if (!belongs() || !citizen.uid || member(citizen.uid)) return;
    citizen.position = CountryMember::citizen;
    departed.erase({mine.country.id, citizen.uid});
    members.push_back(citizen);
    change(mine.country.id, [](auto& country) { countries::count(country, CountryMember::citizen, 1); });
    tell(CountriesChanged{});
}

void Countries::depart(const CountryDeparture& gone) {
    if (departed.insert({gone.country, gone.uid}).second) {
        change(gone.country, [&gone](auto& country) { countries::leave(country, gone); });
        if (gone.country == mine.country.id) {
            if (gone.position == CountryMember::ruler) crown(*this, gone.uname);
            std::erase_if(members, [&gone](const auto& member) { return member.uid == gone.uid; });
        }
    }
    tell(CountriesChanged{});
}

void Countries::fall(const std::string& country) {
    if (belongs() && mine.country.name == country) leave();
    std::erase_if(all, [&country](const auto& known) { return known.name == country; });
    tell(CountriesChanged{});
}

void Countries::appoint(int64_t uid, int position) {
    const auto found = std::ranges::find(members, uid, &CountryMember::uid);
    if (found == members.end() || found->position == position) return;
    change(mine.country.id, [&](auto& country) {
        countries::count(country, found->position, -1);
        countries::count(country, position, 1);
    });
    found->position = position;
    std::rotate(found, found + 1, members.end());
    tell(CountriesChanged{});
}

void Countries::givePoints(int64_t uid, int points) {
    const auto add = [](int& to, int more) { to = fit<int>(double(to) + more); };
    change(mine.country.id, [=](auto& country) { add(country.point, -points); });
    for (auto& member : members)
        if (member.uid == uid) add(member.point, points), add(member.officePoint, points);
    tell(CountriesChanged{});
}

void Countries::judge(int64_t emperor, const std::vector<TagCount>& tally) {
    reputation[emperor] = tally;
    const auto latest =
        std::find_if(emperors.rbegin(), emperors.rend(), [emperor](const auto& known) { return known.uid == emperor; });
    if (latest != emperors.rend()) latest->tag = tally;
    tell(CountriesChanged{});
}

void Countries::setLimits(int office, int level) {
    change(mine.country.id, [=](auto& country) {
        country.officeLimit = office;
        country.levelLimit = level;
    });
    tell(CountriesChanged{});
}

void Countries::forgetConsort(int64_t uid) {
    std::erase_if(harem.info, [uid](const auto& consort) { return consort.uid == uid; });
}

// ---- Applications and invitations

void Countries::apply(const CountryApplicant& applicant) {
    std::erase_if(applicants, [&](const auto& known) { return known.uid == applicant.uid; });
    applicants.push_back(applicant);
    tell(CountriesChanged{});
}

void Countries::forgetApplicant(int64_t uid) {
    if (std::erase_if(applicants, [uid](const auto& known) { return known.uid == uid; })) tell(CountriesChanged{});
}

void Countries::invite(const CountryInvitation& invitation) {
    if (!invites(invitation.country)) invitations.push_back(invitation);
    tell(CountriesChanged{});
}

void Countries::forgetInvitation(int64_t country) {
    std::erase_if(invitations, [country](const auto& known) { return known.country == country; });
    tell(CountriesChanged{});
}
