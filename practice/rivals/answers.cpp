#include "answers.h"

#include "game/store/records/RoomEvent.h"
#include "game/store/records/battles.h"
#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/RoomLog.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/chat.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"
#include "words.h"

namespace practice {
namespace {
// What somebody is about to say: nobody types in no time.
struct Thought {
    int64_t ts = 0, speaker = 0;
    int64_t listener = 0;  // 0: everybody, or
    bool toCountry = false;
    std::string words;
    std::vector<std::string> values;
    RECORD(ts, speaker, listener, toCountry, words, values)
};
struct Thoughts {
    std::vector<Thought> pending;
    int64_t heardTs = 0;  // what happened in the room before has been spoken of
    Dice dice;            // of their own: a match goes on as if nobody had said anything
    RECORD(pending, heardTs, dice)
};

void think(Kept& place, Thought thought, int64_t now) {
    constexpr int shortest = 3, longest = 8;
    constexpr size_t most = 3;  // or nobody could follow
    auto& pending = place.the<Thoughts>().pending;
    if (pending.size() >= most || thought.words.empty()) return;
    thought.ts = now + shortest + place.the<Thoughts>().dice.roll(longest - shortest);
    pending.push_back(std::move(thought));
}

std::vector<Thought> ripe(Kept& place, int64_t now) {
    std::vector<Thought> said;
    auto& pending = place.the<Thoughts>().pending;
    for (const auto& thought : pending)
        if (thought.ts <= now) said.push_back(thought);
    std::erase_if(pending, [now](const Thought& thought) { return thought.ts <= now; });
    return said;
}

std::vector<Player*> rivalsIn(Room& room) {
    auto lords = room.players();
    std::erase_if(lords,
                  [&](const Player* lord) { return !isRival(lord->uid) || !plays(room.the<RoomMap>(), lord->uid); });
    return lords;
}

// The lord whose name is in the message, or else any.
int64_t addressed(Room& room, const std::string& words) {
    const auto lords = rivalsIn(room);
    for (auto* lord : lords)
        if (words.find(lord->role().uname) != words.npos) return lord->uid;
    return lords.empty() ? 0 : room.the<Thoughts>().dice.any(lords)->uid;
}

// Not everything is worth a word.
void comment(Room& room, const RoomEvent& event) {
    constexpr int seldom = 2;
    auto& dice = room.the<Thoughts>().dice;
    const auto told = parseJson(event.msg);
    const auto say = [&](int64_t speaker, Topic topic, const std::string& of) {
        if (speaker && isRival(speaker) && !of.empty())
            think(room, {.speaker = speaker, .words = wordsOn(topic, dice, room.the<Said>()), .values = {of}},
                  room.world.now());
    };
    const auto nameOf = [&](int64_t uid) {
        const auto* lord = room.the<RoomMap>().roles.find(uid);
        return lord ? lord->uname : "";
    };
    if (event.direct == "Map@newRole") {
        const auto uid = from<RoomRole>(told.value("role", Json())).uid;
        if (!isRival(uid)) say(addressed(room, ""), Topic::newcomer, nameOf(uid));
    }
    if (event.direct == "Map@battleEnd" && !dice.roll(seldom)) {
        const auto battle = from<BattleReportRecord>(told);
        const auto& city = citiesOf(room.the<RoomMap>()).find(battle.dcid)->name;
        const bool taken = battle.winner == battle.auid || battle.winner == battle.acamp;
        if (!taken)
            say(battle.duid, Topic::held, city);
        else
            dice.roll(2) ? say(battle.auid, Topic::conquered, city) : say(battle.duid, Topic::lost, city);
    }
    if (event.direct == "Map@gameOver")
        say(addressed(room, ""), Topic::fallen, nameOf(from<RoomRole>(told.value("role", Json())).uid));
}
}  // namespace

void answerInRoom(Player& speaker, const std::string& words) {
    auto& room = roomOf(speaker);
    if (const auto lord = addressed(room, words))
        think(room, {.speaker = lord, .words = answerTo(words, room.the<Thoughts>().dice)}, room.world.now());
}

void answerInLobby(Player& speaker, const std::string& words) {
    auto& world = speaker.world;
    think(world, {.speaker = companion, .words = answerTo(words, world.the<Thoughts>().dice)}, world.now());
}

void answerInCountry(Player& speaker, const std::string& words) {
    auto& world = speaker.world;
    auto& dice = world.the<Thoughts>().dice;
    auto lords = lordsOf(world, ownRealm(speaker), CountryMember::citizen);
    std::erase_if(lords, [](const Player* lord) { return !isRival(lord->uid); });
    if (lords.empty()) return;
    const auto lord = dice.any(lords)->uid;
    think(world, {.speaker = lord, .toCountry = true, .words = answerTo(words, dice)}, world.now());
}

void answerAlone(Player& speaker, Player& other, const std::string& words) {
    auto& world = speaker.world;
    if (isRival(other.uid))
        think(world,
              {.speaker = other.uid, .listener = speaker.uid, .words = answerTo(words, world.the<Thoughts>().dice)},
              world.now());
}

void welcomeAlly(Player& rival, Player& ally) {
    auto& room = roomOf(rival);
    const auto words = wordsOn(Topic::allied, room.the<Thoughts>().dice, room.the<Said>());
    think(room, {.speaker = rival.uid, .words = words, .values = {ally.role().uname}}, room.world.now());
}

EACH_SECOND(Chat, thoughtsAreSaid) {
    const auto now = world.now();
    for (const auto& thought : ripe(world, now)) {
        if (!world.players.contains(thought.speaker)) continue;  // his match is over
        auto& speaker = world.player(thought.speaker);
        if (thought.listener)
            sayTo(speaker, world.player(thought.listener), thought.words);
        else if (!thought.toCountry)
            sayToAll(speaker, thought.words, thought.values);
        else if (realmOf(speaker))  // still
            sayInCountry(speaker, thought.words);
    }
    for (auto& [rid, room] : world.rooms) {
        if (room.listeners().empty()) continue;
        constexpr int64_t fresh = 10;
        auto& heard = room.the<Thoughts>().heardTs;
        heard = std::max(heard, now - fresh);
        for (const auto& event : room.the<RoomLog>().events)
            if (event.ts >= heard && event.ts < now) comment(room, event);
        heard = now;
        for (const auto& thought : ripe(room, now))
            if (plays(room.the<RoomMap>(), thought.speaker))
                sayInRoom(world.player(thought.speaker), thought.words, thought.values);
    }
}
}  // namespace practice
