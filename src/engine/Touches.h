#pragma once
#include "Widget.h"

// Brings each finger to the widgets under it.
class Touches {
public:
    // Positions are in scene coordinates; `scene` is what is on the stage.
    static void began(Node& scene, int finger, Vec point);
    static void moved(int finger, Vec point);
    static void ended(int finger, Vec point, Touch phase = Touch::ended);
    static bool isHeard(int finger);              // by any widget still
    static void leaveHidden();                    // a widget that was hidden hears no more, even if it shows again
    static void leaveCovered(const Node& cover);  // nor does one that this has come to lie over
    static void cancelAll();
    static void cancelRepeats();  // of other fingers on the widget that a finger has just left
    static void forget();         // without a word to the widgets

    static bool mayReach(const Node& node);  // it is on the stage, and neither it nor what it stands on is hidden
    // The widgets that a touch at this point would reach, the foremost first.
    static std::vector<Ref<Widget>> under(Node& scene, Vec point);
};
