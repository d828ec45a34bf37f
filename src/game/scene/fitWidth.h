#pragma once
#include <algorithm>

#include "engine/Node.h"

// Makes a text of one line smaller if it would be wider than this.
inline void fitWidth(Node& text, float widest) {
    text.setScale(std::min(1.f, widest / std::max(text.drawnSize().width, 1.f)));
}
