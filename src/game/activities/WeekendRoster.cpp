#include "WeekendRoster.h"

#include <algorithm>

#include "core/now.h"
#include "game/store/OfPlayer.h"
#include "game/store/RoleState.h"

static const OfPlayer<WeekendRoster> ofPlayer;

void WeekendRoster::take(const WeekendTeamInfo& info) {
    queue = info.queue;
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

// A member who has joined no longer waits for an answer.
void WeekendRoster::add(const WeekendMember& member, bool invite) {
    if (invite && !isForming()) return;
    const auto known = std::ranges::find(places, member.uid, &Place::uid);
    if (known == places.end())
        places.push_back({member, invite});
    else if (!invite || known->invite)
        *known = {member, invite};
}

void WeekendRoster::remove(int64_t uid) {
    std::erase_if(places, [uid](const Place& place) { return place.uid == uid; });
}

// The waiting time is counted from this push on, by the local clock.
void WeekendRoster::match(const WeekendQueue& started) {
    queue = started;
    queue.ts = now();
    std::erase_if(places, [](const Place& place) { return place.invite; });
}

void WeekendRoster::gather() { queue.state = WeekendQueue::forming; }

void WeekendRoster::addInvitation(const WeekendInvitation& invitation) {
    removeInvitation(invitation.queue);
    invitations.insert(invitations.begin(), invitation);
}

void WeekendRoster::removeInvitation(int64_t leader) {
    std::erase_if(invitations, [leader](const auto& known) { return known.queue == leader; });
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
