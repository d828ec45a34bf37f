#include "game/store/formulas/offices.h"
#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/battles/archive.h"
#include "practice/call.h"
#include "practice/languages.h"
#include "practice/rivals/names.h"
#include "practice/rules/chat.h"
#include "practice/rules/sieges.h"

namespace practice {
namespace {
// Which battles of his room are a player's, and which he has read. In a camp all members' battles are his.
struct Reader {
    const RoomRole& role;
    const bool inCamp;

    bool attacked(const BattleReportRecord& report) const {
        return inCamp ? report.acamp == role.camp : report.auid == role.uid;
    }
    bool defended(const BattleReportRecord& report) const {
        return inCamp ? report.dcamp == role.camp : report.duid == role.uid;
    }
    void mark(BattleReportRecord& report) const {
        if (!inCamp) {
            (attacked(report) ? report.aread : report.dread) = 1;
            return;
        }
        auto& marks = attacked(report) ? report.atkread : report.defread;  // "0,1,0", by the members' places
        if (const size_t at = 2 * size_t(role.position - 1); at < marks.size()) marks[at] = '1';
    }
};

// The player's battles that are over, the newest first.
std::vector<BattleReportRecord*> reportsFor(Player& me, const Reader& reader) {
    std::vector<BattleReportRecord*> mine;
    auto& reports = roomOf(me).the<Reports>().reports;
    for (auto report = reports.rbegin(); report != reports.rend(); ++report)
        if (report->ets <= me.world.now() && (reader.attacked(*report) || reader.defended(*report)))
            mine.push_back(&*report);
    return mine;
}

Reader readerOf(Player& me) {
    const auto& map = roomOf(me).the<RoomMap>();
    const auto* role = map.roles.find(me.uid);
    if (!role) refuse("您不在戰局中");
    return {*role, hasCamps(map.mode)};
}
}  // namespace

CALL(Battle, getMyBattles, Player& me) {
    auto mine = Json::array();
    for (const auto* report : reportsFor(me, readerOf(me))) mine.push_back(*report);
    return mine;
}

CALL(Battle, readBattle, Player& me, std::vector<int64_t> ids) {
    const auto reader = readerOf(me);
    for (auto* report : reportsFor(me, reader))
        if (std::count(ids.begin(), ids.end(), report->id)) reader.mark(*report);
    return {};
}

namespace {
const std::string& logOf(World& world, int64_t id) {
    const auto& challenges = world.the<Reports>().logs;
    if (const auto log = challenges.find(id); log != challenges.end()) return log->second;
    for (auto& [rid, room] : world.rooms) {
        const auto& logs = room.the<Reports>().logs;
        if (const auto log = logs.find(id); log != logs.end()) return log->second;
    }
    refuse("戰報已過期");
}
}  // namespace

// Shared battles can be watched from anywhere. The log travels as a text, so its names are translated here.
CALL(Battle, readBattleLog, Player& me, int /*kind*/, int64_t id, int64_t /*server*/) {
    if (me.role().rid) beginWatched(roomOf(me), id);
    auto log = parseJson(logOf(me.world, id));
    readNames(log["roleInfo"], languageOf(me));
    return log.dump();
}

CALL(Battle, share, Player& me, int toWorld, int toCountry, std::vector<int64_t> friends, int type, int64_t id,
     int64_t server) {
    share(me, {.log = id, .type = type, .sid = int(server)}, {toWorld != 0, toCountry != 0, friends});
    return {};
}

// The advisor's book lifts a novice who has won to the office where the lobby opens.
CALL(Battle, noviceWin, Player& me) {
    me.role().office = std::max(me.role().office, offices::lobby);
    return {};
}
}  // namespace practice
