#include "votes.h"

#include <algorithm>

#include "RoleState.h"
#include "records/SurrenderVote.h"

bool awaitsPlayer(const SurrenderVote& vote) {
    return !vote.surrender.empty() &&
           std::ranges::find(vote.surrender, the<RoleState>().uinfo.uid) == vote.surrender.end();
}
