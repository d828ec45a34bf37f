#pragma once
#include "Node.h"

// Fades from the last frame to whatever changes in this one. Only the picture fades: new widgets are in place, and take
// touches, at once. A further change during a fade starts from what is seen then.
struct Passage {
    float seconds = .15f;
    const Node* comes = nullptr;  // the new node; it grows to its own size
    float from = .9f;             // the scale at which it starts
    const Node* goes = nullptr;   // fades only this node, which must still exist; otherwise everything
    Node* on = nullptr;           // the parent of the old picture; otherwise that is above everything
    float grows = 1;              // the scale at which the old picture ends
};
void pass(const Passage& how = {});
