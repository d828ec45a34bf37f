#pragma once
#include "game/scene/Dlg.h"

// What the contest's button leads to: its sign-up, and after that how it stands.
void openContest(const Screen& view);

// Replaces the open dialog when the next stage begins. Call it every second.
void followContest(Dlg& dialog);
