#include "WeekendRoster.h"

#include <algorithm>

#include "game/store/RoleState.h"

void WeekendRoster::take(const WeekendTeamInfo& info) {
    places.clear();
    for (const auto& member : info.member) add(member, false);
    if (places.empty()) {
        auto alone = from<WeekendMember>(the<RoleState>().uinfo);
        alone.position = 1;
        add(alone, false);
    }
    for (const auto& guest : info.invite) add(guest, true);
    invitations = info.apply;
}

// Who has come doesn't wait to be answered any more.
void WeekendRoster::add(const WeekendMember& member, bool invite) {
    const auto known = std::ranges::find(places, member.uid, &Place::uid);
    if (known == places.end())
        places.push_back({member, invite});
    else if (!invite || known->invite)
        *known = {member, invite};
}

bool WeekendRoster::remove(int64_t uid) {
    return std::erase_if(places, [uid](const Place& place) { return place.uid == uid; });
}

void WeekendRoster::closeInvitations() { std::erase_if(places, &Place::invite); }

void WeekendRoster::addInvitation(const WeekendInvitation& invitation) {
    removeInvitation(invitation.queue);
    invitations.insert(invitations.begin(), invitation);
}

bool WeekendRoster::removeInvitation(int64_t queue) {
    return std::erase_if(invitations, [queue](const auto& known) { return known.queue == queue; });
}

bool WeekendRoster::isLed() const {
    const auto me = std::ranges::find(places, the<RoleState>().uinfo.uid, &Place::uid);
    return me != places.end() && me->position == 1;
}

std::string WeekendRoster::namesOfInvited() const {
    std::string names;
    for (const auto& place : places)
        if (place.invite) names += " " + place.uname + " ";
    return names;
}
