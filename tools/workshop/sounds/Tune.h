#pragma once
#include <string>

#include "notation.h"

// What is to be played: a piece of music or a single effect.
struct Tune {
    struct Voice {
        std::string instrument;
        double level = 0;  // decibels
        double side = 0;   // -1 left to 1 right
        std::vector<Note> notes;
    };
    std::vector<Voice> voices;
    double length = 0;  // seconds
};

// An effect is a line such as "zither c e g; bell z3 c'2"; a note without a length lasts a twentieth of a second.
Tune effectOf(const std::string& line);

// Music is a score in ABC notation with parts; its voices are `V:tune name=flute level=-4 side=-.3`.
// A voice that has less to play than the others of a part begins again.
Tune scoreOf(const std::string& abc);
