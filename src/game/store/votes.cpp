#include "votes.h"

#include <algorithm>

#include "UserData.h"
#include "records/SurrenderVote.h"

bool awaitsPlayer(const SurrenderVote& vote) {
    return !vote.surrender.empty() &&
           std::ranges::find(vote.surrender, the<UserData>().uinfo.uid) == vote.surrender.end();
}
