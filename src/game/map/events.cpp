#include "events.h"

#include <memory>
#include <set>

#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "game/scene/Screen.h"
#include "game/store/ChatHistory.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "game/store/records/battles.h"
#include "game/store/reports.h"
#include "game/store/words/names.h"
#include "game/store/words/roomLines.h"

namespace {
// Tells whether somebody comes for the first time.
template <class Table>
auto newcomers(const Table& present) {
    const auto known = std::make_shared<std::set<int64_t>>();
    for (const auto& [id, record] : present) known->insert(id);
    return [known](int64_t id) { return known->insert(id).second; };
}

bool say(std::optional<SystemChatLine> line) {
    if (!line) return false;
    line->size = 22;
    return the<ChatHistory>().add(ChatChannel::system, *line);
}

void tellEnd(const GameOver& end) {
    const auto& user = the<RoleState>();
    const bool ranked = user.isEmperor() || user.in_watch;  // the others tell how it ended
    if (user.hasCamps()) {
        if (!user.isSelfCamp(end.who.camp)) say(ranked ? roomLines::campRanked(end) : roomLines::campEnded(end));
    } else if (end.who.uid != user.uinfo.uid) {
        say(roomLines::lordEnded(end));
    }
}
}  // namespace

void tellApproach(const MarchRecord& march) {
    if (isAttack(march) && march.state != MarchRecord::fighting)
        say(roomLines::armyApproaches(march, the<TimeUtils>().getUnixTimeStamp()));
}

void hearEvents(const Screen& map) {
    map.hear([isNew = newcomers(the<Lords>().rolesInfo)](const LordJoined& news) {
        if (!isNew(news.lord.uid)) return;
        say(roomLines::lordJoined(news.lord.uname));
        tell(Broadcast{TEXT("[{1}]加入該戰區", news.lord.uname)});
    });
    map.hear([isNew = newcomers(the<Lords>().Camps)](const CampJoined& news) {  // with each member
        if (!isNew(news.camp.camp)) return;
        say(roomLines::campJoined(news.camp.uname));
        tell(Broadcast{TEXT("[{1}勢力]加入該戰區", news.camp.uname)});
    });
    map.hear([](const MarchChanged& news) {
        if (news.isNew) tellApproach(news.march);
    });
    map.hear([](const MarchEnded& news) { say(roomLines::armyReturned(news.march)); });
    map.hear([](const BattleStarted& battle) {
        if (say(roomLines::battleStarted(battle.cid)))
            tell(Broadcast{TEXT("[{1}]發生戰鬥", cityName(battle.cid)), battle.cid});
    });
    map.hear([](const BattleEnded& battle) {
        say(roomLines::battleEnded(battle.report, battle.report.dcamp != 0));
        if (battle.mine && hasWon(battle.report)) the<Musicplay>().playEffect("winBattle");
    });
    map.hear([](const GameOver& end) { tellEnd(end); });
}
