#pragma once
#include <map>

#include "core/modules.h"
#include "game/connection/LatestNews.h"
#include "records/AllianceRecord.h"

// Which friends would like to begin the next room as the player's allies, and whom he has invited.
class TeamOffers {
public:
    enum Side { nobody, invited, invites };  // by the player; the player
    static Side sideOf(const AllianceRecord& offer);

    // Without an id if there is none. If both have asked, his is the one to be answered.
    AllianceRecord find(int64_t partner) const;
    bool awaitAnswer() const;  // of the player

    // "Alliance@getTeamAlly". Takes nothing and returns false if an offer has changed since the call: the caller asks
    // again.
    bool init(const Json& reply);
    void take(const AllianceRecord& offer);    // a new one, or one that is over: then one of the two isn't named
    void invite(const AllianceRecord& offer);  // the player's, in place of the one before
    void forget(int64_t id);

private:
    void put(const AllianceRecord& offer);
    void change();

    std::map<int64_t, AllianceRecord> offers;  // by their ids
    LatestNews changed;
};

struct TeamOffered {
    const AllianceRecord& offer;
};
