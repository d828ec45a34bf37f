#pragma once
#include "practice/Dice.h"
#include "practice/RoomMap.h"
#include "words.h"

namespace practice {
// What a lord whom the server plays is about to say: nobody types in no time. His words are chosen when he says them,
// so that nobody repeats what another has said meanwhile.
struct Thought {
    int64_t ts = 0, speaker = 0;
    int64_t listener = 0;  // 0: everybody, or
    bool toCountry = false;
    std::string heard;  // what he answers, or
    int topic = 0;      // what he speaks of, a `Topic`
    std::vector<std::string> values;
    RECORD(ts, speaker, listener, toCountry, heard, topic, values)
};

// Of a room, or of the whole world.
struct Thoughts {
    std::vector<Thought> pending;
    int64_t heardTs = 0;  // what happened in the room before has been spoken of
    Dice dice;            // of their own: a match goes on as if nobody had said anything
    RECORD(pending, heardTs, dice)
};

void think(Kept& place, int64_t now, Thought thought);
void remark(Player& rival, Topic topic, const std::vector<std::string>& values = {});  // in his room
}  // namespace practice
