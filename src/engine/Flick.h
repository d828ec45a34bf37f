#pragma once
#include "geometry.h"

// Goes on scrolling after a finger has flicked, equally far at any frame rate.
class Flick {
public:
    void press();           // a finger comes down and stops it
    void sweep(Vec by);     // it moves
    void wait(float time);  // a frame passes under the finger
    void release();
    void stop() { speed = {}; }

    Vec advance(float elapsed);  // returns the distance for this frame
    bool slow() const { return speed.length() < 15; }

private:
    Vec speed;                       // units a second
    Vec swept;                       // since it was last measured
    float measured = 0, rested = 0;  // seconds since then, and since the finger last moved
};
