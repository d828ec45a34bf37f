#pragma once
#include "RoleState.h"
#include "records/battles.h"
#include "records/challenges.h"

// A challenge as the player sees it.
inline bool hasChallenged(const ChallengeReport& report) { return the<RoleState>().isSelf(report.atkUid); }
inline bool hasWon(const ChallengeReport& report) { return the<RoleState>().isSelf(report.victory); }
inline bool isUnread(const ChallengeReport& report) {
    return !(hasChallenged(report) ? report.atkreadTs : report.defreadTs);
}
inline int64_t lostBy(const std::string& before, const std::string& left) {
    return sumOfParts(before) - sumOfParts(left);
}
