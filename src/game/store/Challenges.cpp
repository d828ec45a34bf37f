#include "Challenges.h"

#include <algorithm>

#include "Friends.h"
#include "OfPlayer.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

static const OfPlayer<Challenges> ofPlayer;

namespace {
struct Running {
    int64_t defUid = 0, bid = 0;
    RECORD(defUid, bid)
};
}  // namespace

void Challenges::initRunning(const Json& reply) {
    arry.clear();
    for (const auto& battle : from<std::vector<Running>>(reply)) arry[battle.defUid] = battle.bid;
}

void Challenges::initReports(const Json& reply) {
    reports = from<std::vector<ChallengeReport>>(reply);
    std::ranges::sort(reports, std::greater(),
                      [](const auto& report) { return std::pair(report.endTs, report.atkUid); });
}

void Challenges::fetch() {
    the<GameSocket>().send({"Challenge@getChallengelog"}, [this](const Json& reply) {
        initReports(reply);
        hasChallenge = std::ranges::any_of(reports, isUnread);
        tell(FriendsNews{});
    });
}

void Challenges::lookAt(const Json& reply) {
    initReports(reply);
    hasChallenge = false;
}

void Challenges::began(int64_t uid, int64_t bid) {
    arry[uid] = bid;
    tell(FriendsNews{});
}

// The server doesn't say which of them it was.
void Challenges::fought() {
    arry.clear();
    hasChallenge = true;
    the<Friends>().remind();
}

void Challenges::read(const std::vector<int64_t>& bids) {
    for (auto& report : reports)
        if (std::ranges::count(bids, report.bid)) report.atkreadTs = report.defreadTs = 1;
}

void Challenges::remove(const std::vector<int64_t>& bids) {
    std::erase_if(reports, [&bids](const auto& report) { return std::ranges::count(bids, report.bid); });
}
