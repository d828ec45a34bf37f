#pragma once
#include "practice/Room.h"

namespace practice {
// What happens in a match by itself. Before the match begins, a room changes only by calls.
struct Match {
    double pace = 0;        // its hours pass so much faster than ours
    int64_t settledTs = 0;  // its cities have been paid what they yield until then
    int64_t overTs = 0;     // 0 while it is played
    RECORD(pace, settledTs, overTs)
};
extern template Match& Kept::the();

// The pace of matches that begin from now on. At 1 they last for days, as their clock shows.
struct Pace {
    double pace = 1;
    RECORD(pace)
};

void begin(Room& room);
void pass(Room& room);                         // a second
int64_t lasting(Room& room, int64_t seconds);  // how long so many seconds of the match last
int64_t after(Room& room, int64_t seconds);    // when they have passed
double hoursOfWar(Room& room);                 // of the match, since its start
int64_t yearOf(Room& room);                    // the seconds of one
void close(Room& room);                        // removes it, and the rivals who were only there for it
}  // namespace practice
