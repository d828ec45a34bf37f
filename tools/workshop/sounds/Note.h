#pragma once
#include <vector>

// One stroke, pluck or breath.
struct Note {
    struct Pitch {
        double hz;
        double from;  // seconds after the note's start
    };
    std::vector<Pitch> pitches;  // slurred ones follow each other
    double start;                // seconds
    double length;
    double strength;   // 0 to 1
    unsigned seed;     // no two notes of a player sound quite the same, yet each build gives the same file
    double free = 60;  // seconds until its string is plucked again
};

// A player reaches the next pitch in `glide` seconds, or over the whole of the pitch before if that is shorter.
double pitchAt(const Note& note, double time, double glide);
