#include "Config.h"

#include <algorithm>

template Config& the();

Size Config::fitScreen(Size window) {
    const auto [shorter, longer] = std::minmax(window.width, window.height);
    const float ratio = longer / shorter;
    const bool square = ratio < 1.5f;
    GAME_SCREEN_SIZE = {square ? 1125 : 750 * ratio, 750};
    const Size design{GAME_SCREEN_SIZE.width, square ? 1125 / ratio : 750};
    GAME_OFFSET_Y = (design.height - 750) / 2;
    return design;
}
