#include "core/Scheduler.h"
#include "game/connection/push.h"
#include "game/entry/ViewLoadData.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/BattleReports.h"
#include "game/store/ChatHistory.h"
#include "game/store/Cities.h"
#include "game/store/Diplomacy.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/records/SurrenderVote.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "tests/Player.h"

namespace {
// All that a player can learn of his room by what the server tells by itself.
Json known() {
    const auto& roads = the<Roads>();
    const auto count = [](ChatChannel channel) { return int64_t(the<ChatHistory>().lines(channel).size()); };
    return {toJson(the<Cities>().citysInfo),    toJson(the<Cities>().garrisons),
            toJson(the<Lords>().rolesInfo),     toJson(roads.roomTeams),
            toJson(roads.MyBattleTeams),        toJson(roads.detectInfo),
            toJson(the<BattleReports>().all()), toJson(the<SurrenderVote>()),
            the<Diplomacy>().in_alliance(),     count(ChatChannel::system)};
}
}  // namespace

TEST(LastRoom, ItsLatePushesChangeNothingInTheNext) {
    constexpr int held = 10001, taken = 10002, attacked = 10003, seen = 10004, founded = 10005;
    Player player;
    player.enterRoom().settle();
    const auto me = player.me().uid, rival = player.meet("敵").uid, rid = player.me().role().rid;
    const auto now = player.server().world.now();
    player.settle();

    const auto city = [&](int cid, int64_t uid) {
        return Json{{"cid", cid}, {"rid", rid}, {"uid", uid}, {"camp", uid}};
    };
    const auto march = [&](int64_t id, int state) {
        return Json{{"id", id},   {"rid", rid},     {"uid", me},        {"cid", held},    {"tarcid", attacked},
                    {"sts", now}, {"state", state}, {"ets", now + 600}, {"nowCid", held}, {"oldCid", attacked}};
    };
    const auto battle = [&](int64_t id, int cid, int64_t winner) {
        return Json{{"id", id},   {"acid", held},     {"dcid", cid}, {"auid", winner},
                    {"duid", -1}, {"winner", winner}, {"ets", now}};
    };
    const auto scout = [&](int64_t id, int cid) {
        return Json{{"id", id}, {"rid", rid}, {"uid", me}, {"tarcid", cid}};
    };
    const std::pair<const char*, Json> news[] = {
        {"Map@newRole", {{"role", {{"uid", 77}, {"uname", "客"}}}, {"city", city(founded, 77)}}},
        {"Map@upCity", city(held, me)},
        {"Map@upCitys", Json::array({city(seen, rival)})},
        {"Map@roleCity", {{"cid", held}, {"rid", rid}, {"uid", me}, {"reserve", 50'000}}},
        {"Map@expedition", march(1, 0)},
        {"Map@updateTeam", march(1, MarchRecord::fighting)},
        {"Map@delTeam", march(1, 0)},
        {"Map@detect", scout(2, seen)},
        {"Map@AllianceDetect", Json::array({scout(3, attacked)})},
        {"Map@battleStart", battle(4, taken, rival)},
        {"Map@battleEnd", battle(4, taken, rival)},
        {"Map@battleEnd", battle(5, attacked, me)},
        {"Alliance@applyAlly", {{"id", 6}, {"owner", rival}, {"other", me}}},
        {"Map@surrendWGEmperor", {{"owner", rival}, {"surrender", std::to_string(rival)}}},
        {"Map@gameOver", {{"role", {{"uid", rival}, {"rid", rid}, {"state", 5}}}, {"room", Json::object()}}},
    };
    const auto counts = [&](const std::string& name, const Json& data) {
        const auto before = known();
        handlePush(name, data);
        return known() != before;
    };
    for (const auto& [name, data] : news) EXPECT_TRUE(counts(name, data)) << name;

    player.me().the<practice::RoomPurse>().watched = the<RoleState>().watchRid =
        practice::openRoom(player.server().world, GameMode::EMPEROR, 1).rid;
    the<RoleState>().in_watch = true;
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the contest");
    player.settle();
    for (const auto& [name, data] : news)
        EXPECT_FALSE(counts(name, data)) << name << " of his own match, while he looks at another";

    player.wait(2);
    player.enterRoom().settle();
    for (const auto& [name, data] : news) EXPECT_FALSE(counts(name, data)) << name;

    const auto before = known();
    const auto tellAll = [&] {
        for (const auto& [name, data] : news) handlePush(name, data);
    };
    auto onTheWay = the<GameScheduler>().scheduleGlobal(tellAll, 0);
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the map");
    the<GameScheduler>().unscheduleGlobal(onTheWay);
    player.settle();
    EXPECT_EQ(known(), before) << "it was told while the room was loading";
}
