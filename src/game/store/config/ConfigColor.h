#pragma once
#include <optional>

#include "engine/geometry.h"

// Colours that many screens share.
namespace ConfigColor {
// The flags of owners and camps, 0 to 40; 0 is nobody's.
std::optional<Color> getColorById(int number);

// A general's name by his quality, 1 to 4, on a dialog and on the dark ground of a battle.
Color ofGeneral(int quality);
Color ofGeneralOnDark(int quality);

// The owner's name and the city's name, on the player's own side and elsewhere.
constexpr Color COLOR_NAME_SELF{51, 204, 0}, COLOR_NAME_NORMAL{0, 113, 255};
constexpr Color COLOR_B_YELLOW{246, 235, 64}, COLOR_B_WHITE{255, 255, 255};

constexpr Color COLOR_GREEN{0, 255, 0};  // the frame around what is seen of the map
}  // namespace ConfigColor
