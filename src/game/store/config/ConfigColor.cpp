#include "ConfigColor.h"

#include <algorithm>
#include <iterator>

namespace {
constexpr Color flags[] = {
    {255, 255, 255}, {0, 230, 255},   {255, 0, 0},     {255, 235, 0},   {201, 0, 255},   {27, 211, 0},
    {0, 96, 255},    {192, 236, 255}, {255, 0, 204},   {255, 168, 0},   {0, 200, 183},   {255, 109, 0},
    {27, 155, 255},  {165, 215, 0},   {255, 177, 255}, {41, 116, 87},   {163, 164, 0},   {143, 147, 252},
    {255, 142, 151}, {202, 81, 81},   {109, 131, 73},  {141, 95, 89},   {163, 0, 0},     {66, 61, 58},
    {150, 87, 5},    {189, 189, 135}, {156, 31, 106},  {19, 113, 132},  {119, 122, 166}, {223, 216, 179},
    {208, 186, 0},   {201, 179, 130}, {188, 119, 0},   {138, 116, 168}, {100, 0, 255},   {208, 217, 255},
    {255, 204, 240}, {255, 148, 222}, {229, 42, 130},  {0, 225, 174},   {164, 164, 164},
};

// The server may send tables with more qualities than there are colours.
Color byQuality(int quality, const Color (&colors)[5]) { return colors[std::clamp(quality, 0, 4)]; }
}  // namespace

std::optional<Color> ConfigColor::getColorById(int number) {
    if (number < 0 || number >= int(std::size(flags))) return std::nullopt;
    return flags[number];
}

Color ConfigColor::ofGeneral(int quality) {
    return byQuality(quality, {{}, {70, 222, 24}, {21, 148, 255}, {204, 29, 255}, {255, 156, 27}});
}

Color ConfigColor::ofGeneralOnDark(int quality) {
    return byQuality(quality, {{}, {126, 240, 96}, {118, 196, 255}, {230, 150, 255}, {255, 190, 96}});
}
