#pragma once
#include "Orchestra.h"
#include "Tune.h"
#include "hall.h"

// An effect ends when it has died away. All whose strongest note is `!f!` are equally loud, and so on.
Stereo playEffect(const Tune& tune, const Orchestra& orchestra);

// Music closes into a ring: its last tones sound on in its first bar.
Stereo playMusic(const Tune& tune, const Orchestra& orchestra);
