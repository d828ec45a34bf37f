#pragma once
#include <vector>

#include "core/modules.h"
#include "records/battles.h"

// The player's latest battles in this room, the newest first. The server is asked for them once; after that the news of
// each battle adds it.
class BattleReports {
public:
    void fetch();
    void add(const BattleReportRecord& battle);
    void markRead(const std::vector<int64_t>& ids);
    std::vector<int64_t> unread() const;

    const std::vector<BattleReportRecord>& all() const { return battles; }
    bool known() const { return state == complete; }
    void lose();  // the answer doesn't come any more

private:
    void take(const Json& reply);
    void tellRead() const;

    enum { unasked, awaited, complete, lost } state = unasked;
    std::vector<BattleReportRecord> battles;
};
