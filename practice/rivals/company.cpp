#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/Letters.h"
#include "practice/RoomMap.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/chat.h"
#include "practice/rules/friends.h"
#include "rivals.h"
#include "words.h"

// Rivals whom a player has met ask for his friendship, agree to it, write now and then, and congratulate.
namespace practice {
namespace {
constexpr int64_t answerAfter = 6, firstWords = 180;
constexpr int pauseFrom = 240, pauseTo = 600;  // seconds from one to the next
constexpr size_t enoughFriends = 20, mostAsking = 5;

struct Company {
    int64_t nextTs = 0;
    int wins = 0;  // of which they have spoken
    Dice dice;     // separate, so that it doesn't change the course of matches
    RECORD(nextTs, wins, dice)
};

bool makesFriends(int64_t uid) { return isRival(uid) && uid > companion; }

Player* anyOf(const std::vector<Player*>& lords, Dice& dice) { return lords.empty() ? nullptr : dice.any(lords); }
}  // namespace

std::vector<Player*> friendsOf(Player& me) {
    std::vector<Player*> found;
    for (const auto& pair : me.the<Befriended>().pairs) {
        const auto other = pair.uid == me.uid ? pair.taruid : pair.uid;
        if (makesFriends(other) && me.world.players.contains(other)) found.push_back(&me.world.player(other));
    }
    return found;
}

namespace {
// Those in the player's room who don't know him yet.
std::vector<Player*> strangersTo(Player& me) {
    std::vector<Player*> found;
    if (!me.role().rid) return found;
    const auto& known = me.the<Befriended>();
    for (auto* lord : me.world.room(me.role().rid).players())
        if (makesFriends(lord->uid) && !has(known.recent, lord->uid) && !has(known.barred, lord->uid))
            found.push_back(lord);
    return found;
}

// Withdraws the oldest request when too many are open.
void giveUpAsking(Player& me) {
    auto asking = me.the<Befriended>().recent;
    std::erase_if(asking,
                  [](const auto& pair) { return pair.state != FriendRecord::asked || !makesFriends(pair.uid); });
    if (asking.size() >= mostAsking) endFriendship(me.world.player(asking.front().uid), me);
}

void answer(Player& me) {
    for (const auto& pair : std::vector(me.the<Befriended>().recent))
        if (pair.uid == me.uid && pair.state == FriendRecord::asked && makesFriends(pair.taruid) &&
            pair.lastChat + answerAfter <= me.world.now() && me.world.players.contains(pair.taruid))
            askForFriendship(me.world.player(pair.taruid), me);
}

void speak(Player& lord, Player& me, Topic topic, Dice& dice) {
    sayTo(lord, me, wordsOn(topic, dice, me.the<Conversations>().said[lord.uid]));
}

void congratulate(Player& me, Company& company) {
    const int wins = std::exchange(company.wins, me.role().winTimes);
    if (me.role().winTimes <= wins) return;
    if (auto* friendly = anyOf(friendsOf(me), company.dice)) speak(*friendly, me, Topic::praise, company.dice);
    write(me, "天下一統", "四海歸心，百姓感念您的功德，特備薄禮相賀。", {{2, 2000}, {302, 2}});
}

void seekCompany(Player& me, Company& company) {
    const auto now = me.world.now();
    if (!company.nextTs) company.nextTs = now + firstWords;
    if (now < company.nextTs) return;
    if (!me.the<Letters>().all.size())
        write(me, "初來乍到", "久仰大名！這點心意，權當見面禮。\n願您早日一統天下。", {{2, 1000}, {302, 1}});
    auto& dice = company.dice;
    company.nextTs = now + pauseFrom + dice.roll(pauseTo - pauseFrom);
    const auto friends = friendsOf(me);
    auto* friendly = anyOf(friends, dice);
    auto* stranger = friends.size() < enoughFriends ? anyOf(strangersTo(me), dice) : nullptr;
    if (stranger && (!friendly || dice.roll(2))) {
        giveUpAsking(me);
        askForFriendship(*stranger, me);
    } else if (friendly)
        speak(*friendly, me, Topic::greeting, dice);
}
}  // namespace

EACH_SECOND(Friend, lordsSeekCompany) {
    for (auto* player : presentPlayers(world)) {
        auto& company = player->the<Company>();
        answer(*player);
        congratulate(*player, company);
        seekCompany(*player, company);
    }
}
}  // namespace practice
