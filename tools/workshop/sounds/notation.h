#pragma once
#include <string>

#include "Note.h"

// How the notes of a line are to be read.
struct Signature {
    double unit;     // seconds of a note without a length
    double bar = 0;  // units from bar line to bar line; 0 if there are none
    int sharps = 0;  // the key; flats are below 0
};

struct Line {
    std::vector<Note> notes;
    double length = 0;  // seconds
};

// Reads notes in ABC notation: `c d'2 e/2` with lengths, `^f _b` accidentals, `z2` a rest, `[ceg]` a chord,
// `(c d)` slurred, `c4-|c2` tied, `{d}c` a grace note, `!p!` to `!ff!` how loud, `!///!c4` trembling. An error names
// the place.
Line lineOf(const std::string& abc, const Signature& signature);
