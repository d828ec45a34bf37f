#pragma once
#include "Note.h"
#include "Wave.h"

// A string: the wave of the pluck runs to and fro between its ends and loses a little at each turn.
struct Plucked {
    double ring;   // seconds that an A below middle C sounds; higher strings are shorter
    double gleam;  // the same for its overtones
    double touch;  // where it is plucked, as a part of its length
    double nail;   // how sharply, in Hz
    double body;   // how much of the sound comes from the wood
    double box;    // the lowest pitch at which the wood answers: the larger, the lower
    double press;  // semitones that the other hand bends a long note to and fro

    Wave operator()(const Note& note) const;

private:
    Wave swing(const Note& note, const Wave& push, double part, double tune) const;
};
