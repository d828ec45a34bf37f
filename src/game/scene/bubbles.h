#pragma once
#include <algorithm>
#include <string>

// What players say stands in these bubbles, by their numbers from 1 on; those that can be bought are items, too.
constexpr int bubblePictures[] = {1050, 1138, 1148, 1149, 1156};
constexpr int lastBubble = int(std::size(bubblePictures));

inline std::string bubblePicture(int number) {
    return "resources/panel/border_" + std::to_string(bubblePictures[std::clamp(number, 1, lastBubble) - 1]) + ".png";
}
