#pragma once
#include "Note.h"
#include "Wave.h"

// A flute, a horn or a fiddle: harmonics that open and close with the breath or the bow.
struct Blown {
    double attack;   // seconds until the tone is full
    double breath;   // how much air is heard
    double vibrato;  // semitones, on long notes
    double slide;    // seconds from one pitch to the next; a finger on a string needs more than one on a hole
    double buzz;     // how much a reed or a skin over a hole rattles along
    double body;     // how much of the sound comes from the wood of a fiddle
    double box;      // the lowest pitch at which that answers
    std::vector<double> overtones;

    Wave operator()(const Note& note) const;
};
