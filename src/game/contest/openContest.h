#pragma once
#include "game/scene/Screen.h"

// What the contest's button leads to: its sign-up, and after that how it stands.
void openContest(const Screen& view);
