#pragma once
#include "game/scene/Screen.h"

// A long press on the field offers to paste, with the `img_paste` of the screen's layout.
void offerPaste(const Screen& screen, const std::string& field);
