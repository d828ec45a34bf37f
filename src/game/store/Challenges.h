#pragma once
#include <map>

#include "RoleState.h"
#include "records/battles.h"
#include "records/challenges.h"

// The battles between the player and his friends.
class Challenges {
public:
    std::map<int64_t, int64_t> arry;       // those that go on: the friend's uid and the battle
    std::vector<ChallengeReport> reports;  // of those that are over, the latest first
    bool hasChallenge = false;             // one was fought, and the player hasn't looked at the reports since

    void initRunning(const Json& reply);  // "Challenge@getChallenge"
    void fetch();                         // the reports
    void lookAt(const Json& reply);       // "Challenge@getChallengelog": the player sees them
    void began(int64_t uid, int64_t bid);
    void fought();

    void read(const std::vector<int64_t>& bids);
    void remove(const std::vector<int64_t>& bids);

private:
    void initReports(const Json& reply);
};

// As the player sees it.
inline bool hasChallenged(const ChallengeReport& report) { return the<RoleState>().isSelf(report.atkUid); }
inline bool hasWon(const ChallengeReport& report) { return the<RoleState>().isSelf(report.victory); }
inline bool isUnread(const ChallengeReport& report) {
    return !(hasChallenged(report) ? report.atkreadTs : report.defreadTs);
}
inline int64_t lostBy(const std::string& before, const std::string& left) {
    return sumOfParts(before) - sumOfParts(left);
}
