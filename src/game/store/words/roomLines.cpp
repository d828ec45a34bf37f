#include "roomLines.h"

#include <algorithm>

#include "core/palette.h"
#include "game/store/Lords.h"
#include "game/store/news.h"
#include "game/store/records/Ending.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/battles.h"
#include "game/store/records/marches.h"
#include "game/store/records/nobody.h"
#include "names.h"

namespace {
constexpr Color plain = palette("tan"), actor = palette("green"), place{255, 175, 36}, alert = palette("coral");
using Line = std::optional<SystemChatLine>;

std::string lordName(int64_t uid) {
    const auto* lord = the<Lords>().getRoleInfo(uid);
    return lord ? lord->uname : "";
}
std::string campName(int64_t camp) {
    const auto* known = the<Lords>().Camps.find(camp);
    return known ? known->uname : "";
}

// The tags of `links` name the city that a tap leads to.
SystemChatLine line(std::string text, const TagColorList& colors, const std::vector<std::string>& names, int cid = 0,
                    const std::vector<int>& links = {}) {
    for (const int link : links) {
        const auto tag = "<" + std::to_string(link);
        if (const auto at = text.find(tag + ">"); at != text.npos) text.insert(at + tag.size(), "N");
    }
    return {.text = text, .colors = colors, .cid = cid, .names = names};
}

SystemChatLine fallen(const std::string& loser, const std::string& victor) {
    return line(TEXT("<1>經過一番鏖戰,<2>{1}<3>的最後一座城市被<4>{2}<5>攻佔，全國覆滅."),
                {plain, actor, plain, actor, plain}, {loser, victor});
}

SystemChatLine unified(const std::string& winner, const std::string& lastLoser, Color loserColor) {
    return line(TEXT("<1>經過一番鏖戰,<2>{1}<3>攻佔了,<4>{2}<5>的最後一座城池，全國統一."),
                {plain, actor, plain, loserColor, plain}, {winner, lastLoser});
}
}  // namespace

namespace roomLines {
SystemChatLine lordJoined(const std::string& lord) {
    return line(TEXT("<1>{1}<2> 加入該戰區"), {place, alert}, {lord});
}

SystemChatLine campJoined(const std::string& camp) {
    return line(TEXT("<1>{1}勢力<2> 加入該戰區"), {place, alert}, {camp});
}

// ---- Armies

SystemChatLine battleStarted(int cid) {
    return line(TEXT("<1>{1}<2> 發生戰鬥"), {place, alert}, {cityName(cid)}, cid, {1});
}

Line battleEnded(const BattleReportRecord& battle, bool camps) {
    const auto attacker = camps ? battle.acamp : battle.auid, defender = camps ? battle.dcamp : battle.duid;
    const bool ofCamp = camps && defender != nobody;
    std::vector<std::string> names{lordName(battle.auid), cityName(battle.dcid)};
    if (ofCamp) names.insert(names.begin() + 1, campName(defender));
    if (battle.winner == attacker)
        return line(ofCamp ? TEXT("<1>經過一番鏖戰,<2>{1}<3>的部隊成功佔領了<4>{2}勢力的{3}")
                           : TEXT("<1>經過一番鏖戰,<2>{1}<3>的部隊成功佔領了<4>{2}"),
                    {plain, actor, plain, place}, names, battle.dcid, {4});
    if (battle.winner == defender)
        return line(ofCamp ? TEXT("<1>經過連番大戰,<2>{1}<3>的部隊未能成功佔領<4>{2}勢力的{3}<5>,全軍覆沒.")
                           : TEXT("<1>經過連番大戰,<2>{1}<3>的部隊未能成功佔領<4>{2}<5>,全軍覆沒."),
                    {plain, actor, plain, place, plain}, names, battle.dcid, {4});
    return {};
}

SystemChatLine armyApproaches(const MarchRecord& march, int64_t now) {
    constexpr double inHand = 10;
    const auto minutes = std::max<int64_t>(toint((double(march.ets) - double(now) + inHand) / 60), 1);
    return line(TEXT("<1>{1}<2>的大軍正向<3>{2}<4>進發,還有<5>{3}分鐘<6>到達,大戰即將來臨."),
                {actor, plain, place, plain, alert, plain},
                {lordName(march.uid), cityName(march.tarcid), std::to_string(minutes)}, march.tarcid, {3});
}

Line armyReturned(const MarchRecord& march) {
    if (!march.oldCid || !the<Lords>().rolesInfo.find(march.uid)) return {};
    return line(TEXT("<1>{1}<2>前往<3>{2}<4>的部隊已返回至<5>{3}"), {actor, plain, place, plain, place},
                {lordName(march.uid), cityName(march.oldCid), cityName(march.nowCid)}, march.nowCid, {3, 5});
}

// ---- The end of somebody's game

Line lordEnded(const GameOver& end) {
    const auto name = lordName(end.who.uid);
    switch (end.who.state) {
        case Ending::surrendered:
            return line(end.whiteFlag ? TEXT("<1>{1}<2>感到勝利無望，不想再做無用的掙扎，舉出了白旗提前投降.")
                                      : TEXT("<1>{1}<2>為了讓百姓免於戰火，和平投降."),
                        {actor, plain}, {name});
        case Ending::lost:
            return fallen(name, lordName(end.who.atker));
        case Ending::won:
        case Ending::wonWithAlly:
            return unified(name, lordName(end.room.lastLoser), actor);
        default:
            return {};
    }
}

Line campEnded(const GameOver& end) {
    const auto name = campName(end.who.camp);
    switch (end.who.state) {
        case Ending::lost:
            return fallen(name, campName(end.who.atker));
        case Ending::won:
            return unified(name, campName(end.room.lastLoser), plain);
        case Ending::timeOver:
            return line(TEXT("<1>征戰九十六載，終不敵滄桑歲月，活動結束"), {plain}, {});
        default:
            return {};
    }
}

// A camp that gives up, or is still there when the time is over, has no conqueror.
Line campRanked(const GameOver& end) {
    const auto name = campName(end.who.camp);
    if (end.who.rank > 1 && !end.who.atker)
        return end.who.state == Ending::surrendered ? Line(campSurrendered(end.who.camp)) : std::nullopt;
    if (end.who.rank > 1) return fallen(name, campName(end.who.atker));
    if (end.who.rank == 1) return unified(name, campName(end.room.lastLoser), plain);
    return {};
}

SystemChatLine campSurrendered(int64_t camp) {
    return line(TEXT("<1>{1}<2>勢力感到勝利無望，不想再做無用的掙扎，提前投降."), {actor, plain}, {campName(camp)});
}
}  // namespace roomLines
