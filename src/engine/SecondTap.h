#pragma once
#include "geometry.h"

class Node;

// Hasty players tap twice, or several times. All these taps are meant for the widget that the first one has hit: if
// another one is there by then, or the first tap has paid for something, they are ignored.
class SecondTap {
public:
    static bool isLost(Vec point);  // in the scene
    static void goesOn();           // an ignored tap: those that soon follow it are ignored, too
    static void mayFollow(Vec tap);
    static void ignoreRepeats();  // of the latest tap: nobody wants to pay twice
    static void targetMoved();    // the tapped thing has moved away, though its widget is still there
    // The screen closes, perhaps long after the tap, as the server was slow. If the latest tap was on it, the next ones
    // are still meant for it.
    static void leaves(const Node& screen);
    static void forget();
};
