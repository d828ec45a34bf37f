#pragma once
#include "geometry.h"

class Node;

// Hasty fingers tap twice, or go on tapping. All that is meant for what the first tap has touched: if something else
// lies there by then, or the first has paid for something, it is for nobody.
class SecondTap {
public:
    static bool isLost(Vec point);  // in the scene
    static void goesOn();           // with taps that are lost
    static void mayFollow(Vec tap);
    static void ignoreRepeats();  // the latest tap: nobody wants to pay twice
    static void targetMoved();    // what the latest tap has touched isn't there any more, though the surface below is
    // What the latest tap has touched may leave with its screen only once a slow server has answered. An impatient
    // finger still means it.
    static void leaves(const Node& screen);
    static void forget();
};
