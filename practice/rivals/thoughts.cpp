#include "thoughts.h"

#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/rules/chat.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"

namespace practice {
namespace {
bool isFarewell(const Thought& thought) {
    return thought.heard.empty() && (thought.topic == int(Topic::beaten) || thought.topic == int(Topic::resigned));
}

bool isSmallTalk(const Thought& thought) { return !thought.heard.empty() || thought.topic < int(Topic::allied); }

std::vector<Thought> ripe(Kept& place, int64_t now) {
    std::vector<Thought> said;
    auto& pending = place.the<Thoughts>().pending;
    for (const auto& thought : pending)
        if (thought.ts <= now) said.push_back(thought);
    std::erase_if(pending, [now](const Thought& thought) { return thought.ts <= now; });
    return said;
}

void say(World& world, const Thought& thought) {
    if (!world.players.contains(thought.speaker)) return;  // his match is over
    auto& speaker = world.player(thought.speaker);
    const auto words = [&](const Said& before) { return answerTo(thought.heard, world.the<Thoughts>().dice, before); };
    if (thought.listener) {
        auto& listener = world.player(thought.listener);
        sayTo(speaker, listener, words(listener.the<Conversations>().said[speaker.uid]));
    } else if (!thought.toCountry)
        sayToAll(speaker, words(world.the<Said>()), thought.values);
    else if (auto* realm = realmOf(speaker))  // he may have left his country since
        sayInCountry(speaker, words(realm->said));
}

void say(Room& room, const Thought& thought) {
    if (!plays(room.the<RoomMap>(), thought.speaker) && !isFarewell(thought)) return;
    auto& speaker = room.world.player(thought.speaker);
    auto& [pending, heardTs, dice, told] = room.the<Thoughts>();
    if (!thought.heard.empty()) return sayInRoom(speaker, answerTo(thought.heard, dice, room.the<Said>()));
    const auto words = newWordsOn(Topic(thought.topic), characterOf(speaker), dice, told);
    if (words.empty()) return;
    told.push_back(words);
    sayInRoom(speaker, words, thought.values);
}
}  // namespace

void think(Kept& place, int64_t now, Thought thought) {
    constexpr int shortest = 3, longest = 8;
    constexpr size_t most = 3;  // or nobody could follow
    auto& [pending, heardTs, dice, told] = place.the<Thoughts>();
    const bool speaks = thought.heard.empty() && std::ranges::count(pending, thought.speaker, &Thought::speaker) > 0;
    if ((speaks || pending.size() >= most) && isSmallTalk(thought)) return;
    thought.ts = now + shortest + dice.roll(longest - shortest);
    pending.push_back(std::move(thought));
}

void remark(Player& rival, Topic topic, const std::vector<std::string>& values) {
    think(roomOf(rival), rival.world.now(), {.speaker = rival.uid, .topic = int(topic), .values = values});
}

EACH_SECOND(Chat, thoughtsAreSaid) {
    const auto now = world.now();
    for (const auto& thought : ripe(world, now)) say(world, thought);
    for (auto& [rid, room] : world.rooms)
        for (const auto& thought : ripe(room, now)) say(room, thought);
}
}  // namespace practice
