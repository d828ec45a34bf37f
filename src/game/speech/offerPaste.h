#pragma once
#include "game/scene/Screen.h"

// Whoever rests a finger on the field is offered to paste, by the `img_paste` of the screen's layout.
void offerPaste(const Screen& screen, const std::string& field);
