#include "core/palette.h"
#include "game/connection/push.h"
#include "game/endings/DlgGameOverSimple.h"
#include "game/store/ChatHistory.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/records/cities.h"
#include "game/store/records/lords.h"
#include "game/store/records/marches.h"
#include "game/store/records/nobody.h"
#include "game/store/records/rooms.h"

namespace {
struct News {
    RoomRole role, camp;  // whose game it was; the weekend's modes name the camp
    Json room;
    int flag = 0;
    RECORD(role, camp, room, flag)
};

// They march no more, and what they held is free.
void clearMap(const RoomRole& ended) {
    auto& user = the<RoomState>();
    const auto isTheirs = [&](int64_t uid) {
        const auto* lord = user.rolesInfo.find(uid);
        return uid == ended.uid || (user.hasCamps() && lord && lord->camp == ended.camp);
    };
    for (auto [id, march] : Table(user.roomTeams)) {
        if (!isTheirs(march.uid)) continue;
        user.roomTeams.erase(id);
        march.oldCid = 0;  // who was on his way home never arrived there
        tell(MarchEnded{march});
    }
    if (user.hasCamps()) return;  // there every city is told of by itself
    for (const auto& [cid, city] : Table(user.citysInfo))
        if (city.uid == ended.uid) user.updateCityInfo({{"cid", cid}, {"uid", nobody}, {"camp", nobody}});
}

// As an ally, or as one who wanted to become it.
void partFrom(int64_t lord) {
    constexpr int over = 2;
    auto& user = the<RoomState>();
    if (user.isAlliance(lord)) return user.partFromAlly();
    user.updateAlliance({.owner = lord, .state = over});
    tell(AllianceChanged{});
}
}  // namespace

// In the table of lords each keeps the office that he had in this match: the result tells what he rose to.
PUSH(Map, gameOver, const Json& news) {
    auto& user = the<RoomState>();
    const auto over = from<News>(news);
    const bool camps = user.hasCamps();
    const auto& ended = over.camp.camp ? over.camp : over.role;
    if (!user.isInRoom() || user.isElsewhere(ended.rid)) return;

    const bool mine = camps ? user.isSelfCamp(ended.camp) : ended.uid == user.uinfo.uid;
    const bool isKnown = mine && DlgGameOverSimple::isDue();
    merge(user.roomInfo, over.room);
    auto record = news.at(over.camp.camp ? "camp" : "role");
    if (mine && !camps) user.updateUserInfo({{"office", ended.office}, {"level", ended.level}});
    if (!camps) record.items().erase("office");
    camps ? user.updeteCampInfo(record) : user.updateRoleInfo(record);
    if (mine && camps) user.MyCampForEnd = ended;
    if (!mine) clearMap(ended);
    if (!mine && !camps) partFrom(ended.uid);
    if (!isKnown) tell(GameOver{ended, user.roomInfo, over.flag != 0, mine});
}

PUSH(Map, campOver, const Json& news) { gameOver(news); }

PUSH(Map, surrendWGEmperor, const SurrenderVote& vote) {
    if (!the<RoomState>().isStranger(vote.owner)) tell(the<SurrenderVote>() = vote);
}
PUSH(Map, refusedSurrend, const Json&) { surrendWGEmperor({}); }

// Everybody in the room hears of a promotion.
PUSH(Map, office, const RoomRole& risen) {
    constexpr Color text = palette("tan"), actor = palette("green"), rank{255, 149, 36};
    const auto* office = the<ConfigData>().data.cfg_office.find(risen.office);
    if (!office || !the<RoleState>().isInRoom()) return;
    the<ChatHistory>().add(ChatChannel::system, SystemChatLine{.text = TEXT("<1>恭喜<2>{1}<3>的官職進階為<4>{2}"),
                                                               .colors = {text, actor, text, rank},
                                                               .size = 22,
                                                               .names = {risen.uname, TEXT(office->name)}});
}
