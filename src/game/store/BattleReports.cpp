#include "BattleReports.h"

#include <algorithm>

#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"
#include "reports.h"

void BattleReports::fetch() {
    if (state == complete) return tellRead();
    if (std::exchange(state, awaited) == awaited) return;
    the<GameSocket>().send(
        {"Battle@getMyBattles"}, [this](const Json& reply) { take(reply); }, [this] { lose(); });
}

// Battles that have ended since the call was sent may be missing in the answer.
void BattleReports::take(const Json& reply) {
    state = complete;
    const auto added = std::exchange(battles, latestOf(reply));
    std::for_each(added.rbegin(), added.rend(), [this](const auto& battle) { add(battle); });
    tellRead();
}

void BattleReports::lose() {
    if (state == awaited) state = lost;
}
static const Hears waitedOn([](const WaitedOn&) { the<BattleReports>().lose(); });

// If the list hasn't been fetched yet, the battle will be in it.
void BattleReports::add(const BattleReportRecord& battle) {
    if (state == unasked || std::ranges::find(battles, battle.id, &BattleReportRecord::id) != battles.end()) return;
    battles.insert(battles.begin(), battle);
    if (battles.size() > mostReports) battles.pop_back();
    tellRead();
}

void BattleReports::markRead(const std::vector<int64_t>& ids) {
    for (auto& battle : battles)
        if (std::ranges::find(ids, battle.id) != ids.end()) ::markRead(battle);
    tellRead();
}

std::vector<int64_t> BattleReports::unread() const {
    std::vector<int64_t> ids;
    for (const auto& battle : battles)
        if (!isRead(battle)) ids.push_back(battle.id);
    return ids;
}

void BattleReports::tellRead() const { tell(ReportsRead{unread().empty()}); }
