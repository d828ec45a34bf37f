#pragma once
#include <algorithm>

#include "core/pictures.h"
#include "game/store/formulas/offices.h"

// The title of a lord's office, as it is written on his card.
inline std::string officePicture(int office) {
    if (office == offices::emperor) return "resources/icons/icon_153_1.png";
    return iconPicture(140 + std::clamp(office, 1, offices::emperor - 1));
}
