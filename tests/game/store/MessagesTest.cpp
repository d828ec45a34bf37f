#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "game/store/market.h"
#include "game/store/records/ActivityId.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/ContestRecord.h"
#include "game/store/records/ContestRole.h"
#include "game/store/records/EquipRecord.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/LordCard.h"
#include "game/store/records/QueueRecord.h"
#include "game/store/records/RoomEvent.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/ServerAssignment.h"
#include "game/store/records/StarResets.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/records/VictoryChestRecord.h"
#include "game/store/records/achievements.h"
#include "game/store/records/activities.h"
#include "game/store/records/alliances.h"
#include "game/store/records/battleLog.h"
#include "game/store/records/battles.h"
#include "game/store/records/buildings.h"
#include "game/store/records/challenges.h"
#include "game/store/records/chats.h"
#include "game/store/records/cities.h"
#include "game/store/records/contest.h"
#include "game/store/records/friends.h"
#include "game/store/records/generals.h"
#include "game/store/records/items.h"
#include "game/store/records/looks.h"
#include "game/store/records/luoyang.h"
#include "game/store/records/mails.h"
#include "game/store/records/memberships.h"
#include "game/store/records/offices.h"
#include "game/store/records/questions.h"
#include "game/store/records/rooms.h"
#include "game/store/records/shops.h"
#include "game/store/records/stories.h"
#include "game/store/records/tasks.h"
#include "game/store/records/tavern.h"
#include "game/store/records/topUps.h"
#include "game/store/records/weekend.h"
#include "game/store/recruits.h"

namespace {
using testing::IsEmpty;
using Names = std::set<std::string>;  // "/ruiser/uid"
namespace fs = std::filesystem;

const auto folder = fs::path(__FILE__).parent_path() / "../../messages";

Json messageIn(const std::string& name) {
    std::ifstream file(folder / (name + ".json"));
    return Json::parse(std::string(std::istreambuf_iterator(file), {}));
}

template <class Told>
Json kept(const Json& message) {
    return toJson(from<Told>(message));
}
template <class Item>
constexpr auto list = kept<std::vector<Item>>;

// What their `info` holds depends on the activity.
Json keptActivities(const Json& message) {
    auto activities = from<std::vector<Activity>>(message);
    for (auto& activity : activities) {
        auto& info = activity.info;
        info = (activity.id == ActivityId::rookieTasks ? list<RookieTask>
                : activity.id == ActivityId::weekend   ? kept<WeekendEvent>
                                                       : list<FetchedTier>)(info);
    }
    return toJson(activities);
}

// What the game keeps of a record, and messages that tell all of it.
const struct {
    Json (*kept)(const Json& message);
    std::vector<std::string> messages;
    Names ours = {};  // that no other server tells
} records[] = {
    {kept<RoleRecord>, {"Role@getInfo"}},
    {kept<ServerAssignment>, {"Room@select"}},
    {kept<LordCard>, {"Role@check"}},
    {list<ItemStack>, {"Role@getItems"}},
    {list<TimedStack>, {"Role@getItemLimitTs"}},
    {list<ItemUse>, {"Role@getItemUse"}},
    {list<RewardRecord>, {"Role@useItem"}},
    {list<OfficeGiftRecord>, {"Role@getOfficeGift"}},
    {list<RankEntry>, {"Rank@getAreaTotalRank"}},
    {list<VipRecord>, {"Vip@getVipInfo"}},
    {list<OutwardRecord>, {"Outward@getOutward"}},
    {list<FigureRecord>, {"MonarchFigure@getFigure"}},
    {kept<ChargeAward>, {"Charge@getChargeAward"}},
    {list<AreaAct>, {"AreaAct@getAreaActUserPush"}},

    {list<GeneralRecord>, {"General@getMyGenerals"}},
    {list<QueueRecord>, {"General@getAllQueue"}},
    {kept<RecruitInfo>, {"General@getRecruit"}},
    {kept<Recruits>, {"General@recruit"}},
    {kept<StarResets>, {"General@getResetSoul"}},
    {list<EquipRecord>, {"Equip@getMyEquips"}},

    {kept<RoomRecord>, {"Map@getRoomInfo"}},
    {list<RoomRole>, {"Map@getRoomRoles"}},
    {list<RoomCityRecord>, {"Map@getRoomCity"}},
    {list<GarrisonRecord>, {"Map@getRoleCity"}},
    {list<MarchRecord>, {"Map@getRoomTeams", "Map@delTeam"}},
    {list<ScoutRecord>, {"Map@getDetect"}},
    {kept<SurrenderVote>, {"Map@getSurrendWGEmperor"}},
    {list<BuildingRecord>, {"City@getResource"}, {"/cid"}},
    {list<AllianceRecord>, {"Alliance@getRoomAlliance", "Alliance@getTeamAlly"}},
    {list<HostilityRecord>, {"Alliance@getMyHostiles"}},
    {kept<SupportQuota>, {"Support@getSupport"}},
    {list<SupportMessage>, {"Support@getSupportMsg"}},
    {kept<LuoyangGuard>, {"WGLuoyang@LuoyangTroops"}},
    {list<CampKill>, {"WGLuoyang@hurt"}},
    {list<BattleReportRecord>, {"Battle@getMyBattles"}, {"/wall"}},
    {kept<BattleLog>, {"Battle@readBattleLog"}, {"/roleInfo/atk/cid"}},
    {kept<WeekReportRecord>, {"WeekBattle@getWeekBattle"}},
    {list<ChallengeReport>, {"Challenge@getChallengelog"}},

    {list<FriendRecord>, {"Friend@getFriendList"}},
    {list<MailRecord>, {"Mail@receive"}},
    {list<ChatMessage>, {"Chat@getAreaOfflineMsg"}},
    {list<RoomEvent>, {"Chat@getSystemchatLog"}},

    {list<CountryRecord>, {"Country@getCountryList"}},
    {kept<MyCountry>, {"Country@getMyCountry"}},
    {list<CountryMember>, {"Country@getMember"}},
    {kept<CountryDeparture>, {"Country@quit"}},
    {list<CountryApplicant>, {"Country@getApplyList"}},
    {list<CountryInvitation>, {"Country@getMyEmployList"}},
    {list<PastEmperor>, {"Country@getKingList"}},
    {kept<EmperorTags>, {"Country@getEmperorTag"}},
    {kept<Harem>, {"Country@getConcubines"}},
    {list<ConsortEvent>, {"Country@getConcubinesEvent"}},
    {kept<CountryAffairs>, {"Country@getCountryTask"}},

    {kept<ContestRecord>, {"Emperor@getRoom"}},
    {kept<ContestRole>, {"Emperor@getMyRole"}},
    {list<MateRecord>, {"Emperor@getMyCampRole"}},
    {list<LordRecord>, {"Emperor@getSeignior"}},
    {list<FollowingRecord>, {"Emperor@getEnlistNum"}},
    {list<HeroRecord>, {"Emperor@getEnlist"}},
    {list<QuizCampRecord>, {"Emperor@getQuizList"}},
    {list<QuizRecord>, {"Emperor@getMyQuiz"}},
    {list<GovernmentEvent>, {"Emperor@getMyGovernment"}},

    {kept<TaskInfo>, {"Task@getTasks"}},
    {kept<Achievements>, {"Achievement@getAchievement"}},
    {kept<StoryTaskRecord>, {"Achievement@getNewStory"}},
    {kept<QuizProgress>, {"Question@getQuestionInfo"}},
    {kept<SurveyProgress>, {"Question@getOperationInfo"}},

    {kept<MarketRecord>, {"Shop@getShop"}},
    {kept<EquipShopRecord>, {"EquipShop@getMyEquipShop"}},
    {kept<MysteryShopRecord>, {"Award@getActivityShop"}},
    {list<std::vector<VictoryChestRecord>>, {"Victorybox@getVictorybox"}},

    {keptActivities, {"Award@getActivityInfo"}, {"/film"}},
    {kept<DailyGift>, {"Award@getOneCharge"}},
    {kept<LimitedRecruit>, {"Award@getActivityGeneral"}},
    {kept<Festival>, {"Award@getActivityUsual"}},
    {kept<TavernRecord>, {"Award@getActivityTavern"}},
    {kept<WeekendTeamInfo>, {"WeekendGame@getMyQueue"}},
    {kept<WeekendScore>, {"WeekendGame@getScore"}},
};

// All items of a list as one.
void collect(const Json& value, const std::string& place, Names& names) {
    if (value.is_array())
        for (const auto& item : value) collect(item, place, names);
    if (value.is_object())
        for (const auto& [name, field] : value.items()) {
            names.insert(place + "/" + name);
            collect(field, place + "/" + name, names);
        }
}

Names without(Names names, const Names& others) {
    std::erase_if(names, [&](const std::string& name) { return others.contains(name); });
    return names;
}

// Some records travel as text, which names nothing: "302,5;7,20".
bool isNamed(const std::string& name, const Names& told) {
    const auto beside = name.substr(0, name.rfind('/') + 1);
    const auto first = told.lower_bound(beside);
    return first != told.end() && first->starts_with(beside);
}
}  // namespace

// The practice server has its records from the game: if a name changes, both still understand each other, but no other
// server does.
TEST(Messages, AreToldInTheNamesThatAllServersKnow) {
    Names read;
    for (const auto& [kept, messages, ours] : records) {
        SCOPED_TRACE(messages.front());
        Names told, known;
        for (const auto& name : messages) {
            read.insert(name + ".json");
            const auto message = messageIn(name);
            collect(message, "", told);
            collect(kept(message), "", known);
        }
        EXPECT_THAT(without(told, known), IsEmpty()) << "the game doesn't know them";
        auto untold = without(without(known, told), ours);
        std::erase_if(untold, [&told = told](const std::string& name) { return !isNamed(name, told); });
        EXPECT_THAT(untold, IsEmpty()) << "no message has them";
    }
    for (const auto& file : fs::directory_iterator(folder)) EXPECT_TRUE(read.contains(file.path().filename())) << file;
}
