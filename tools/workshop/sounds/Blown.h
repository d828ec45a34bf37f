#pragma once
#include "Note.h"
#include "Wave.h"

// A flute or a horn: harmonics that open and close with the breath.
struct Blown {
    double attack;   // seconds until the tone is full
    double breath;   // how much air is heard
    double vibrato;  // semitones, on long notes
    std::vector<double> overtones;

    Wave operator()(const Note& note) const;
};
