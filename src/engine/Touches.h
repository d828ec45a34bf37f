#pragma once
#include "Widget.h"

// Sends the touches of each finger to the widgets under it.
class Touches {
public:
    // Positions are in scene coordinates; `scene` is what is on the stage.
    static void began(Node& scene, int finger, Vec point);
    static void moved(int finger, Vec point);
    static void ended(int finger, Vec point, Touch phase = Touch::ended);
    static bool isHeard(int finger);              // whether any widget still gets its touches
    static void leaveHidden();                    // cancels the touches of hidden widgets, even if they show again
    static void leaveCovered(const Node& cover);  // the same for the widgets that `cover` now lies over
    static void cancelAll();
    static void cancelRepeats();  // of other fingers on the widget that was just released
    static void forget();         // doesn't call the widgets

    static bool mayReach(const Node& node);  // it is on the stage, and neither it nor any of its parents is hidden
    // The widgets that a touch at this point would reach, the foremost first.
    static std::vector<Ref<Widget>> under(Node& scene, Vec point);
};
