#include "answers.h"

#include "game/store/records/lords.h"
#include "memories.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/chat.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"
#include "thoughts.h"

namespace practice {
Player* addressed(Room& room, const std::string& words) {
    auto lords = room.players();
    std::erase_if(lords,
                  [&](const Player* lord) { return !isRival(lord->uid) || !plays(room.the<RoomMap>(), lord->uid); });
    for (auto* lord : lords)
        if (words.find(lord->role().uname) != words.npos) return lord;
    return lords.empty() ? nullptr : room.the<Thoughts>().dice.any(lords);
}

// A rival may bring up an old quarrel instead of answering.
void answerInRoom(Player& speaker, const std::string& words) {
    auto& room = roomOf(speaker);
    auto* lord = addressed(room, words);
    if (!lord) return;
    const auto memory = memoryOf(*lord);
    if (memory && memory->player == speaker.uid && !room.the<Thoughts>().dice.roll(3))
        remark(*lord, memory->topic, memory->values);
    else
        think(room, room.world.now(), {.speaker = lord->uid, .heard = words});
}

void answerInLobby(Player& speaker, const std::string& words) {
    think(speaker.world, speaker.world.now(), {.speaker = companion, .heard = words});
}

void answerInCountry(Player& speaker, const std::string& words) {
    auto& world = speaker.world;
    auto lords = lordsOf(world, ownRealm(speaker), CountryMember::citizen);
    std::erase_if(lords, [](const Player* lord) { return !isRival(lord->uid); });
    if (lords.empty()) return;
    const auto lord = world.the<Thoughts>().dice.any(lords)->uid;
    think(world, world.now(), {.speaker = lord, .toCountry = true, .heard = words});
}

void answerAlone(Player& speaker, Player& other, const std::string& words) {
    if (isRival(other.uid))
        think(speaker.world, speaker.world.now(), {.speaker = other.uid, .listener = speaker.uid, .heard = words});
}
}  // namespace practice
