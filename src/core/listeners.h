#pragma once
#include "engine/Widget.h"

// A click runs the function, then plays the sound of the widget's name.
void addClickEventListener(Widget& widget, std::function<void()> function);  // makes it touchable

void longPress(Widget& widget, std::function<void()> function, float seconds = .5f);

// Held for a while, an item of a list is lifted and follows the finger; otherwise it is tapped.
struct Drag {
    Node* raised = nullptr;  // drawn above its siblings meanwhile
    bool noDrag = false;     // only taps
    std::function<void()> dropped;
    std::function<void()> tapped;
    float time = .5f;  // how long it is held first; 0 lifts it on the next frame
};
void addDragListener(Widget& widget, Drag drag);
