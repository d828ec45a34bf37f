#pragma once
#include "engine/Label.h"

// Makes a text of one line smaller if it would be wider than this.
inline void fitWidth(Label& label, float widest) {
    label.setScale(std::min(1.f, widest / std::max(label.drawnSize().width, 1.f)));
}
