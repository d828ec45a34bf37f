#include "contest.h"

#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"

namespace practice {
namespace {
constexpr size_t camps = 40;
constexpr int64_t thinking = 10;  // seconds that a rival takes to accept a hero

constexpr const char* papers[] = {
    "有志之士，來我帳下！酒管夠，仗管打。",
    "天下大亂，唯有我軍按時發餉。",
    "缺一員猛將，一位軍師。會算帳者優先。",
    "隨我取天下，人人有官做。",
    "本人不善言辭，刀法尚可，歡迎同行。",
    "來晚了，位子就沒了。",
    "家有良田千頃，只差一座皇宮。",
    "昨夜夢見真龍，醒來就起兵了。",
    "我軍紀律嚴明，絕不在半夜唱歌。",
    "願與英雄共飲一杯，再共取一城。",
    "祖上三代都想當皇帝，就看這一回了。",
    "城牆厚，糧倉滿，軍師會說笑話。",
    "戰馬已餵飽，只等騎馬的人。",
    "不問出身，只問吃辣不吃辣。",
    "投我者封侯，投別人者，改日再會。",
    "跟著我，少走彎路，多走捷徑。",
    "前鋒、中軍、後衛都有人了，獨缺知己。",
    "打贏了分田，打輸了我請客。",
    "母親說我能成大事，請別讓她失望。",
    "此處離洛陽最近，離廚房也近。",
    "我有一計，可定天下，見面再說。",
    "旗已繡好，字沒寫錯，可以出發了。",
    "不怕強敵，只怕沒有隊友。",
    "年年練兵，今年終於輪到我了。",
};

ContestRole& addRival(World& world, Contest& contest, int64_t camp, int64_t joined) {
    constexpr int office = 6;
    const auto latest = contest.roles.empty() ? 0 : contest.roles.rbegin()->first;
    const auto uid = newRival(world, office, isRival(latest) ? nullptr : &world.player(latest)).uid;
    contest.joined[uid] = joined;
    return contest.roles[uid] = {.uid = uid, .camp = camp};
}

void addLord(World& world, Contest& contest, ContestRole& lord) {
    lord.camp = int64_t(contest.lords.size()) + 1;
    lord.position = lord.state = 1;
    const auto& role = world.player(lord.uid).role();
    const auto* paper = isRival(lord.uid) ? papers[size_t(lord.camp - 1) % std::size(papers)] : "";
    contest.lords.add({role.uid, role.uname, lord.camp, role.force, paper});
}

// Lords with an army of their own, the highest office first.
std::vector<ContestRole*> candidates(World& world, Contest& contest) {
    std::vector<ContestRole*> found;
    for (auto& [uid, role] : contest.roles)
        if (!role.state && contest.soldiers[uid] >= enoughForALord) found.push_back(&role);
    std::ranges::stable_sort(found, std::greater(), [&world](const auto* candidate) {
        const auto& lord = world.player(candidate->uid).role();
        return std::pair(lord.office, lord.officePoint);
    });
    return found;
}

// Players lead a camp if they can, and rivals the others. Heroes come to all of them, one by one.
void nameLords(World& world, Contest& contest) {
    for (auto* candidate : candidates(world, contest))
        if (contest.lords.size() < camps) addLord(world, contest, *candidate);
    while (contest.lords.size() < camps) addLord(world, contest, addRival(world, contest, 0, 0));

    const auto begins = contest.record.applyEts, gathering = std::max<int64_t>(contest.record.employTs - begins, 0);
    for (const auto& [camp, lord] : contest.lords) {
        const bool chooses = !isRival(lord.uid);
        const int heroes = chooses ? 4 : mostHeroes;
        for (int i = 0; i < heroes; ++i) {
            auto& hero = addRival(world, contest, camp, begins + gathering * i / heroes);
            hero.state = !chooses && !i;
        }
    }
}

std::vector<ContestRole*> comersTo(Contest& contest, int64_t camp, int state) {
    std::vector<ContestRole*> found;
    for (auto& [uid, role] : contest.roles)
        if (role.camp == camp && role.state == state && role.position != 1) found.push_back(&role);
    std::ranges::stable_sort(
        found, {}, [&](const auto* hero) { return std::pair(isRival(hero->uid), contest.joined[hero->uid]); });
    return found;
}

void rivalsAccept(World& world, Contest& contest) {
    for (const auto& [camp, lord] : contest.lords) {
        if (!isRival(lord.uid)) continue;
        for (auto* hero : comersTo(contest, camp, 0))
            if (!isRival(hero->uid) && contest.joined[hero->uid] + thinking <= world.now() &&
                heroesOf(contest, camp) < mostHeroes) {
                hero->state = 1;
                world.player(hero->uid).push("Emperor@employ", *hero);
            }
    }
}

// Heroes without a lord are given to lords without heroes.
void seat(World& world, Contest& contest) {
    for (const auto& [camp, lord] : contest.lords) {
        for (auto* hero : comersTo(contest, 0, 0))
            if (heroesOf(contest, camp) < mostHeroes) hero->camp = camp, hero->state = 1;
        for (auto* hero : comersTo(contest, camp, 0))
            if (heroesOf(contest, camp) < mostHeroes) hero->state = 1;
        int position = 1;
        for (auto* hero : comersTo(contest, camp, 1)) hero->position = ++position;
    }
    for (auto& [uid, role] : contest.roles)
        if (!role.state) role.state = 2;
    std::erase_if(contest.roles, [&world](const auto& entry) {
        const bool goes = entry.second.state == 2 && isRival(entry.first);
        if (goes) world.players.erase(entry.first);
        return goes;
    });
    contest.seated = true;
}
}  // namespace

int heroesOf(const Contest& contest, int64_t camp) {
    return int(std::ranges::count_if(contest.roles, [camp](const auto& entry) {
        return entry.second.camp == camp && entry.second.state == 1 && entry.second.position != 1;
    }));
}

Contest& contestNow(World& world) {
    auto& contest = world.the<Contest>();
    const auto now = world.now();
    if (!contest.record.id || contest.record.endTs) return contest;
    if (!contest.lords.size() && contest.record.applyEts <= now) nameLords(world, contest);
    if (contest.seated) return contest;
    rivalsAccept(world, contest);
    if (contest.lords.size() && contest.record.enlistTs <= now) seat(world, contest);
    return contest;
}

void dismiss(World& world, const Contest& contest) {
    for (const auto& [uid, role] : contest.roles)
        if (const auto rival = world.players.find(uid); isRival(uid) && rival != world.players.end())
            rival->second.the<Rival>().hasPlayed = true;
    seeOff(world);
}
}  // namespace practice
