#include "MyContest.h"

#include "core/tell.h"

void MyContest::take(const ContestRecord& now, const Json& mine) {
    contest = now;
    role = from<ContestRole>(mine);
    signedUp = mine.is_structured() && !mine.empty();
    placed = signedUp && mine.contains("position");
    followers.clear();
}

MyContest::Stage MyContest::stage(int64_t now) const {
    if (contest.idleTs <= now) return role.state == 1 && role.receiveAward <= 0 ? fighting : watching;
    if (now < contest.enlistTs) return placed && role.state != 2 ? gathering : onlooker;
    return role.state == 2 ? notSelected : role.state == 1 ? inCamp : leftOut;
}

void MyContest::follow(int64_t camp) {
    --followers[role.camp];
    ++followers[camp];
    role.camp = camp;
    tell(FollowersChanged{});
}
