#pragma once
#include "Note.h"
#include "Wave.h"

// Whatever rings after a blow: bells, drums, wood, stones, blades.
struct Struck {
    struct Partial {
        double pitch;  // against the note's
        double ring;   // seconds
        double level;
    };
    double soft;   // seconds until the blow is all in
    double drop;   // semitones that the pitch falls at first, as on a slack skin
    double knock;  // how loud the blow itself is
    double grit;   // the pitch of its noise, against the note's
    double hiss;   // seconds until that noise is gone
    double bloom;  // seconds until the highest partials have woken up, as in a gong
    std::vector<Partial> partials;

    Wave operator()(const Note& note) const;
};
