#pragma once
#include "Note.h"
#include "Wave.h"

// Noise around a pitch: a blade through the air, wind, fire, gravel, a sheet of paper.
struct Air {
    double width;   // 0 whistles, 2 hisses
    double peak;    // when it is loudest, as a part of its length
    double grains;  // how many bits it is made of in a second; 0 is smooth
    double linger;  // how long a bit is heard, against the time until the next

    Wave operator()(const Note& note) const;
};
