#pragma once
#include "practice/Dice.h"
#include "practice/RoomMap.h"
#include "words.h"

namespace practice {
// Something that a rival will say in a few seconds, as if he had to type it. The words are chosen at that moment, so
// that two rivals never say the same.
struct Thought {
    int64_t ts = 0, speaker = 0;
    int64_t listener = 0;    // 0: everybody in the room or the lobby,
    bool toCountry = false;  // or in his country
    std::string heard;       // what he answers, or
    int topic = 0;           // what he speaks of, a `Topic`
    std::vector<std::string> values;
    RECORD(ts, speaker, listener, toCountry, heard, topic, values)
};

// One per room, and one for the world's channels.
struct Thoughts {
    std::vector<Thought> pending;
    int64_t heardTs = 0;            // older events have been commented on
    Dice dice;                      // separate, so that talk doesn't change the course of a match
    std::vector<std::string> told;  // all that was remarked in a match
    RECORD(pending, heardTs, dice, told)
};

void think(Kept& place, int64_t now, Thought thought);
void remark(Player& rival, Topic topic, const std::vector<std::string>& values = {});  // in his room
}  // namespace practice
