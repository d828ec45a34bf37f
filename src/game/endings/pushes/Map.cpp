#include "core/palette.h"
#include "game/connection/push.h"
#include "game/endings/DlgGameOverSimple.h"
#include "game/store/ChatHistory.h"
#include "game/store/Cities.h"
#include "game/store/Diplomacy.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/records/nobody.h"

namespace {
struct News {
    RoomRole role, camp;  // whose game it was; the weekend's modes name the camp
    Json room;
    int flag = 0;
    RECORD(role, camp, room, flag)
};

// Removes their marches, and frees their cities.
void clearMap(const RoomRole& ended) {
    const auto& user = the<RoleState>();
    const auto isTheirs = [&](int64_t uid) {
        const auto* lord = the<Lords>().rolesInfo.find(uid);
        return uid == ended.uid || (user.hasCamps() && lord && lord->camp == ended.camp);
    };
    for (auto [id, march] : Table(the<Roads>().roomTeams)) {
        if (!isTheirs(march.uid)) continue;
        the<Roads>().roomTeams.erase(id);
        march.oldCid = 0;  // who was on his way home never arrived there
        tell(MarchEnded{march});
    }
    if (user.hasCamps()) return;  // in camp modes each city has a push of its own
    for (const auto& [cid, city] : Table(the<Cities>().citysInfo))
        if (city.uid == ended.uid) the<Cities>().updateCityInfo({{"cid", cid}, {"uid", nobody}, {"camp", nobody}});
}

// The server needn't tell that his offers and his pact are over, too.
void partFrom(int64_t lord) {
    if (the<RoleState>().isAlliance(lord)) return the<Diplomacy>().partFromAlly();
    the<Diplomacy>().pacts.forget(lord);
    tell(AllianceChanged{});
}
}  // namespace

// In the table of lords each keeps the office that he had in this match: the result tells what he rose to.
PUSH(Map, gameOver, const Json& news) {
    auto& user = the<RoleState>();
    const auto over = from<News>(news);
    const bool camps = user.hasCamps();
    const auto& ended = over.camp.camp ? over.camp : over.role;
    if (!user.isInRoom() || user.isElsewhere(ended.rid)) return;

    const bool mine = camps ? user.isSelfCamp(ended.camp) : ended.uid == user.uinfo.uid;
    const bool isKnown = mine && DlgGameOverSimple::isDue();
    merge(the<RoomState>().roomInfo, over.room);
    auto record = news.at(over.camp.camp ? "camp" : "role");
    if (mine && !camps) user.updateUserInfo({{"office", ended.office}, {"level", ended.level}});
    if (!camps) record.items().erase("office");
    camps ? the<Lords>().updeteCampInfo(record) : the<Lords>().updateRoleInfo(record);
    if (mine && camps) the<Lords>().MyCampForEnd = ended;
    if (!mine) clearMap(ended);
    if (!mine && !camps) partFrom(ended.uid);
    if (!isKnown) tell(GameOver{ended, the<RoomState>().roomInfo, over.flag != 0, mine});
}

PUSH(Map, campOver, const Json& news) { gameOver(news); }

PUSH(Map, surrendWGEmperor, const SurrenderVote& vote) {
    if (!the<Lords>().isStranger(vote.owner)) tell(the<SurrenderVote>() = vote);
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
