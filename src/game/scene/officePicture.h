#pragma once
#include "core/pictures.h"
#include "game/store/formulas/offices.h"

// The title of a lord's office, as it is written on his card.
inline std::string officePicture(int office) {
    return office == offices::emperor ? "resources/icons/icon_153_1.png" : iconPicture(140 + office);
}
