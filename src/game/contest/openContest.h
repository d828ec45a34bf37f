#pragma once
#include "game/scene/Dlg.h"

// What the contest's button leads to: its sign-up, and after that how it stands.
void openContest(const Screen& view);

// Whoever waits for the next stage with the dialog open comes to what it brings him. To be called every second.
void followContest(Dlg& dialog);
