#include "awards.h"

#include "Luoyang.h"
#include "activities.h"
#include "chests.h"
#include "countries.h"
#include "ends.h"
#include "game/store/formulas/memberships.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "practice/Letters.h"
#include "practice/Weeks.h"
#include "practice/asText.h"
#include "practice/players.h"
#include "practice/rivals/courts.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tasks.h"
#include "tutorial.h"
#include "weekend.h"

namespace practice {
namespace {
constexpr int forCity = 5, forPower = 40;
constexpr int withAlly = 50, alone = 200;  // alone is both: 50 and 150

bool hasWon(const RoomRole& lord) { return lord.state == Ending::won || lord.state == Ending::wonWithAlly; }

// In percent, for uniting the land.
int bonusOf(Player& lord) {
    int bonus = 0;
    for (const auto& [vipId, card] : lord.the<Belongings>().cards)
        if (runs(card, lord.world.now())) bonus += tables().cfg_vip.find(vipId)->expAdd;
    return bonus;
}

// The first offices come with a victory, or with what one has learned without any. The others come with points.
void promote(RoleRecord& lord, const RoomRole& ended) {
    const auto& office = *tables().cfg_office.find(lord.office);
    lord.officePoint += office.winPoint * ended.country - (ended.state == Ending::lost ? office.losePoint : 0);
    lord.officePoint = std::max(lord.officePoint, 0);
    constexpr int lastOfVictories = 2, experienced = 10;
    if (lord.office <= lastOfVictories ? hasWon(ended) || lord.level >= experienced
                                       : office.upPoint && lord.officePoint >= office.upPoint)
        ++lord.office;
}

std::string rewardAlone(Player& player, const RoomRole& ended) {
    auto& lord = player.role();
    const int task = settleOffice(player);
    const int fought = forCity * ended.city + forPower * ended.country;
    const int united = ended.state == Ending::won ? alone : ended.state == Ending::wonWithAlly ? withAlly : 0;
    const bool learned = learn(lord, fought + united + united * bonusOf(player) / 100);
    promote(lord, ended);
    std::string award = std::to_string(Item::lordExp);
    for (const int part : {fought, task, united, united == alone ? 150 : 0, int(learned)})
        award += "," + std::to_string(part);
    return award;
}

// The emperor's contest has so many camps that some places share a prize. From the 31st on there is none.
std::string rewardContest(Player& lord, int rank) {
    constexpr int last[] = {1, 5, 15, 30};
    const auto* place = tables().cfg_weekend_emperor.find(int(std::ranges::lower_bound(last, rank) - last) + 1);
    if (!place) return "";
    grant(lord, place->award);
    return asText(place->award);
}

// The weekend's games bring points. Where nobody has fought for Luoyang, nobody gets any.
void rewardWeekend(Room& room, Player& lord, RoomRole& ended) {
    const int mode = room.the<RoomMap>().mode;
    const bool idle = mode == GameMode::LYC && room.the<Luoyang>().kills.empty();
    ended.award = "0," + std::to_string(idle ? 0 : earnForPlace(lord, mode, ended.rank));
    ended.killScore = int(earnForVictories(lord, mode, ended.country));
}

// The winner of the contest becomes emperor, and his companions princes.
void crown(Player& lord, const RoomRole& ended) {
    if (ended.rank != 1) return;
    auto& role = lord.role();
    role.office = std::max(role.office, ended.position == 1 ? offices::emperor : offices::prince);
    lord.push("Role@office", {{"office", role.office}, {"point", role.officePoint}});
    if (auto* realm = realmOf(lord); realm && reigns(*realm, lord.uid)) realm->country.inheritTs = 0;  // once more
}

// At New Year a player who unites the land gets merit chests by mail.
void greet(Player& lord, bool alone) {
    if (isRival(lord.uid) || !isNewYear(lord.world.now())) return;
    write(lord, "新年快樂", "新年統一天下，可喜可賀！請查收附件中的功勳寶箱。", {{Item::meritBox, alone ? 30 : 15}});
}

void writeDown(Player& lord, const RoomRole& ended, const RoleRecord& before) {
    auto& week = thisWeek(lord);
    ++week.game;
    ++(hasWon(ended) ? week.win : week.fail);
    week.play += ended.country;
    week.city += ended.city;
    week.officepoint += std::max(0, lord.role().officePoint - before.officePoint);
    week.officeexp += lord.role().exp - before.exp;
}
}  // namespace

bool learn(RoleRecord& lord, int experience) {
    const int highest = tables().cfg_office.find(lord.office)->limitLevel;
    const int most = tables().cfg_role.find(highest)->maxexp;
    const bool learns = lord.exp < most;
    lord.exp = std::min(most, lord.exp + experience);
    while (lord.level < highest && (!lord.level || lord.exp >= tables().cfg_role.find(lord.level)->maxexp))
        ++lord.level;
    return learns;
}

void reward(Room& room, RoomRole& ended) {
    const int mode = room.the<RoomMap>().mode;
    auto& lord = room.world.player(ended.uid);
    auto& role = lord.role();
    const auto before = role;
    ++role.gameTimes;
    role.winTimes += hasWon(ended) && !isTutorial(room);  // the story begins with the first real one
    role.wins = hasWon(ended) ? role.wins + 1 : 0;
    if (hasWon(ended)) did(lord, Deed::unites);
    if (!hasCamps(mode)) ended.award = rewardAlone(lord, ended);
    if (isWeekend(mode)) rewardWeekend(room, lord, ended);
    if (mode == GameMode::EMPEROR) {
        ended.award = rewardContest(lord, ended.rank);
        crown(lord, ended);
    }
    const bool reigns = mode == GameMode::EMPEROR && ended.rank == 1 && ended.position == 1;
    if (reigns && isRival(ended.uid)) succeed(lord.world, role);
    ended.level = role.level;
    ended.office = role.office;
    writeDown(lord, ended, before);
    if (!hasWon(ended) || isWeekend(mode)) return;
    const bool alone = ended.state == Ending::won;
    rewardVictory(lord, alone);
    greet(lord, alone);
}
}  // namespace practice
