#pragma once
#include <optional>

#include "engine/geometry.h"

// Colours that many screens share.
namespace ConfigColor {
// The flags of owners and camps, 0 to 40; 0 is nobody's.
std::optional<Color> getColorById(int number);

// A general's name by quality, 0 to 4, where it stands on a dialog ...
constexpr Color GeneralNameColor[] = {{}, {70, 222, 24}, {21, 148, 255}, {204, 29, 255}, {255, 156, 27}};
// ... and where it stands on the map or in battle.
constexpr Color COLOR_GENERAL_1{255, 114, 0}, COLOR_GENERAL_2{174, 32, 255}, COLOR_GENERAL_3{0, 126, 255},
    COLOR_GENERAL_4{0, 255, 0}, COLOR_GENERAL_5{255, 255, 255};
constexpr Color getGeneralColor(const auto& general) {
    constexpr Color byQuality[] = {COLOR_GENERAL_5, COLOR_GENERAL_4, COLOR_GENERAL_3, COLOR_GENERAL_2, COLOR_GENERAL_1};
    return byQuality[general.quality];
}

// The owner's name and the city's name, on the player's own side and elsewhere.
constexpr Color COLOR_NAME_SELF{51, 204, 0}, COLOR_NAME_NORMAL{0, 113, 255};
constexpr Color COLOR_B_YELLOW{246, 235, 64}, COLOR_B_WHITE{255, 255, 255};

constexpr Color COLOR_GREEN{0, 255, 0};  // the frame around what is seen of the map
}  // namespace ConfigColor
