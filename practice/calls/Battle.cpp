#include "practice/RoomMap.h"
#include "practice/battles/archive.h"
#include "practice/call.h"

namespace practice {
namespace {
constexpr size_t mostLogs = 100, mostReports = 100;

struct BattleLogs {
    struct Kept {
        int mode = 0;
        int64_t id = 0;
        std::string text;
        RECORD(mode, id, text)
    };
    std::vector<Kept> latest;
    RECORD(latest)
};

struct BattleReports {
    std::vector<BattleReportRecord> latest;
    RECORD(latest)
};

template <class Item>
void addFirst(std::vector<Item>& items, Item item, size_t most) {
    items.insert(items.begin(), std::move(item));
    items.resize(std::min(items.size(), most));
}

// How a player stands to the reports of his room.
struct Reader {
    const RoomRole& role;
    bool inCamps;

    bool attacked(const BattleReportRecord& report) const {
        return inCamps ? report.acamp == role.camp : report.auid == role.uid;
    }
    bool defended(const BattleReportRecord& report) const {
        return inCamps ? report.dcamp == role.camp : report.duid == role.uid;
    }
    void mark(BattleReportRecord& report) const {
        const bool attacks = attacked(report);
        if (!inCamps) {
            (attacks ? report.aread : report.dread) = 1;
            return;
        }
        auto& marks = attacks ? report.atkread : report.defread;  // "0,1,0", by the members' places
        if (const size_t at = 2 * size_t(role.position - 1); at < marks.size()) marks[at] = '1';
    }
};

Reader readerOf(Player& player) {
    auto& map = roomOf(player).the<RoomMap>();
    const auto* role = map.roles.find(player.uid);
    if (!role) refuse("您不在戰局中");
    return {*role, hasCamps(map.mode)};
}
}  // namespace

void keepLog(World& world, const Battle& battle, const Outcome& outcome) {
    addFirst(world.the<BattleLogs>().latest, {battle.mode, battle.id, outcome.log.dump()}, mostLogs);
}

void keepReport(Room& room, const BattleReportRecord& report) {
    addFirst(room.the<BattleReports>().latest, report, mostReports);
}

CALL(Battle, readBattleLog, Player& me, int mode, int64_t id, int64_t) {
    for (const auto& log : me.world.the<BattleLogs>().latest)
        if (log.mode == mode && log.id == id) return log.text;
    refuse("戰報已過期");
}

CALL(Battle, getMyBattles, Player& me) {
    auto mine = Json::array();
    if (!me.role().rid) return mine;
    const auto reader = readerOf(me);
    for (const auto& report : roomOf(me).the<BattleReports>().latest)
        if (reader.attacked(report) || reader.defended(report)) mine.push_back(report);
    return mine;
}

CALL(Battle, readBattle, Player& me, std::vector<int64_t> ids) {
    const auto reader = readerOf(me);
    for (auto& report : roomOf(me).the<BattleReports>().latest)
        if (std::count(ids.begin(), ids.end(), report.id) && (reader.attacked(report) || reader.defended(report)))
            reader.mark(report);
    return {};
}
}  // namespace practice
