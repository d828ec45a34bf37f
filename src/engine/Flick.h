#pragma once
#include "geometry.h"

// What a finger sweeps along goes on when it lets go, as far at 30 frames a second as at 144.
class Flick {
public:
    void press();           // a finger comes down and stops it
    void sweep(Vec by);     // it moves
    void wait(float time);  // a frame passes under the finger
    void release();
    void stop() { speed = {}; }

    Vec advance(float elapsed);  // the way of this frame
    bool slow() const { return speed.length() < 15; }

private:
    Vec speed;                       // units a second
    Vec swept;                       // since it was last measured
    float measured = 0, rested = 0;  // seconds since then, and since the finger last moved
};
