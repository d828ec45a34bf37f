#pragma once
#include "game/scene/Dlg.h"

// A tap on somebody in a list: his card opens, and the list gives way to it. `own` is said of the player himself.
void showLord(Dlg& list, int64_t uid, const std::string& own);
