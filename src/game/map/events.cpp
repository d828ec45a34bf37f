#include "events.h"

#include <algorithm>
#include <memory>
#include <set>

#include "core/TimeUtils.h"
#include "game/scene/Screen.h"
#include "game/store/ChatHistory.h"
#include "game/store/UserData.h"
#include "game/store/marches.h"
#include "game/store/names.h"
#include "game/store/news.h"
#include "game/store/records/Ending.h"
#include "game/store/records/battles.h"
#include "game/store/records/nobody.h"

namespace {
constexpr Color plain{210, 175, 130}, actor{138, 255, 0}, place{255, 175, 36}, alert{255, 0, 0};

std::string lordName(int64_t uid) {
    const auto* lord = the<UserData>().getRoleInfo(uid);
    return lord ? lord->uname : "";
}
std::string campName(int64_t camp) {
    const auto* known = the<UserData>().Camps.find(camp);
    return known ? known->uname : "";
}

// The tags of `links` name the city that a tap leads to.
void say(std::string text, const TagColorList& colors, const std::vector<std::string>& names, int cid = 0,
         const std::vector<int>& links = {}) {
    for (const int link : links) {
        const auto tag = "<" + std::to_string(link);
        if (const auto at = text.find(tag + ">"); at != text.npos) text.insert(at + tag.size(), "N");
    }
    the<ChatHistory>().add(ChatChannel::system, SystemChatLine{text, colors, 22, 0, cid, names});
}

// ---- Who joins

void tellLord(const RoomRole& lord) {
    say(TEXT("<1>{1}<2> 加入該戰區"), {place, alert}, {lord.uname});
    tell(Broadcast{TEXT("[{1}]加入該戰區", lord.uname)});
}

void tellCamp(const RoomRole& camp) {
    say(TEXT("<1>{1}勢力<2> 加入該戰區"), {place, alert}, {camp.uname});
    tell(Broadcast{TEXT("[{1}勢力]加入該戰區", camp.uname)});
}

// Tells whether somebody comes for the first time.
template <class Table>
auto newcomers(const Table& present) {
    const auto known = std::make_shared<std::set<int64_t>>();
    for (const auto& [id, record] : present) known->insert(id);
    return [known](int64_t id) { return known->insert(id).second; };
}

// ---- Armies

void tellReturn(const MarchRecord& march) {
    if (!march.oldCid || lordName(march.uid).empty()) return;
    say(TEXT("<1>{1}<2>前往<3>{2}<4>的部隊已返回至<5>{3}"), {actor, plain, place, plain, place},
        {lordName(march.uid), cityName(march.oldCid), cityName(march.nowCid)}, march.nowCid, {3, 5});
}

void tellBattle(const BattleStarted& battle) {
    say(TEXT("<1>{1}<2> 發生戰鬥"), {place, alert}, {cityName(battle.cid)}, battle.cid, {1});
    tell(Broadcast{TEXT("[{1}]發生戰鬥", cityName(battle.cid)), battle.cid});
}

void tellOutcome(const BattleReportRecord& battle) {
    const bool camps = battle.dcamp != 0;
    const auto attacker = camps ? battle.acamp : battle.auid, defender = camps ? battle.dcamp : battle.duid;
    const bool ofCamp = camps && defender != nobody;
    std::vector<std::string> names{lordName(battle.auid), cityName(battle.dcid)};
    if (ofCamp) names.insert(names.begin() + 1, campName(defender));
    if (battle.winner == attacker)
        say(ofCamp ? TEXT("<1>經過一番鏖戰,<2>{1}<3>的部隊成功佔領了<4>{2}勢力的{3}")
                   : TEXT("<1>經過一番鏖戰,<2>{1}<3>的部隊成功佔領了<4>{2}"),
            {plain, actor, plain, place}, names, battle.dcid, {4});
    else if (battle.winner == defender)
        say(ofCamp ? TEXT("<1>經過連番大戰,<2>{1}<3>的部隊未能成功佔領<4>{2}勢力的{3}<5>,全軍覆沒.")
                   : TEXT("<1>經過連番大戰,<2>{1}<3>的部隊未能成功佔領<4>{2}<5>,全軍覆沒."),
            {plain, actor, plain, place, plain}, names, battle.dcid, {4});
}

// ---- Whose game is over

void tellFall(const std::string& loser, const std::string& victor) {
    say(TEXT("<1>經過一番鏖戰,<2>{1}<3>的最後一座城市被<4>{2}<5>攻佔，全國覆滅."), {plain, actor, plain, actor, plain},
        {loser, victor});
}

void tellUnification(const std::string& winner, const std::string& lastLoser, Color loserColor) {
    say(TEXT("<1>經過一番鏖戰,<2>{1}<3>攻佔了,<4>{2}<5>的最後一座城池，全國統一."),
        {plain, actor, plain, loserColor, plain}, {winner, lastLoser});
}

void tellLordsEnd(const GameOver& end) {
    const auto name = lordName(end.who.uid);
    if (end.who.state == Ending::surrendered)
        say(end.whiteFlag ? TEXT("<1>{1}<2>感到勝利無望，不想再做無用的掙扎，舉出了白旗提前投降.")
                          : TEXT("<1>{1}<2>為了讓百姓免於戰火，和平投降."),
            {actor, plain}, {name});
    if (end.who.state == Ending::lost) tellFall(name, lordName(end.who.atker));
    if (end.who.state == Ending::won || end.who.state == Ending::wonWithAlly)
        tellUnification(name, lordName(end.room.lastLoser), actor);
}

void tellCampsEnd(const GameOver& end) {
    const auto& user = the<UserData>();
    const auto name = campName(end.who.camp), victor = campName(end.who.atker);
    const bool ranked = user.isEmperor() || user.in_watch;  // the others tell how it ended
    if (ranked ? end.who.rank > 1 : end.who.state == Ending::lost) tellFall(name, victor);
    if (ranked ? end.who.rank == 1 : end.who.state == Ending::won)
        tellUnification(name, campName(end.room.lastLoser), plain);
    if (!ranked && end.who.state == Ending::timeOver)
        say(TEXT("<1>征戰九十六載，終不敵滄桑歲月，活動結束"), {plain}, {});
}

void tellEnd(const GameOver& end) {
    const auto& user = the<UserData>();
    if (user.hasCamps()) {
        if (!user.isSelfCamp(end.who.camp)) tellCampsEnd(end);
    } else if (end.who.uid != user.uinfo.uid) {
        tellLordsEnd(end);
    }
}
}  // namespace

void tellApproach(const MarchRecord& march) {
    if (!isAttack(march) || march.state == MarchRecord::fighting) return;
    const auto left = the<TimeUtils>().secondsUntil(march.ets);
    const auto minutes = std::max<int64_t>((left + 10 + 30) / 60, 1);  // rounded, with some seconds in hand
    say(TEXT("<1>{1}<2>的大軍正向<3>{2}<4>進發,還有<5>{3}分鐘<6>到達,大戰即將來臨."),
        {actor, plain, place, plain, alert, plain},
        {lordName(march.uid), cityName(march.tarcid), std::to_string(minutes)}, march.tarcid, {3});
}

void hearEvents(const Screen& map) {
    map.hear([isNew = newcomers(the<UserData>().rolesInfo)](const LordJoined& news) {
        if (isNew(news.lord.uid)) tellLord(news.lord);
    });
    map.hear([isNew = newcomers(the<UserData>().Camps)](const CampJoined& news) {  // with each member
        if (isNew(news.camp.camp)) tellCamp(news.camp);
    });
    map.hear([](const MarchChanged& news) {
        if (news.isNew) tellApproach(news.march);
    });
    map.hear([](const MarchEnded& news) { tellReturn(news.march); });
    map.hear([](const BattleStarted& battle) { tellBattle(battle); });
    map.hear([](const BattleEnded& battle) { tellOutcome(battle.report); });
    map.hear([](const GameOver& end) { tellEnd(end); });
}
