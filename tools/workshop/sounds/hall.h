#pragma once
#include "Wave.h"

struct Stereo {
    Wave left, right;
};

// What a hall gives back of a sound, without the sound itself. It lasts `ring` seconds.
Stereo hall(const Stereo& sound, double ring);
