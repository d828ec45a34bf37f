#pragma once
#include "Node.h"

// What the window shows gives way softly to whatever changes in this frame. Only the picture is soft: all that comes is
// in its place, and takes touches, at once. Another change on the way goes on from what is seen then.
struct Passage {
    float seconds = .15f;
    const Node* comes = nullptr;  // it settles in its place
    float from = .9f;             // from so many times its size
    const Node* goes = nullptr;   // what the old picture shows, unless everything; it is still there
    Node* on = nullptr;           // where the old picture lies, unless above everything
    float grows = 1;              // so many times larger it goes
};
void pass(const Passage& how = {});
