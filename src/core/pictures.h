#pragma once
#include "engine/Button.h"

// Many pictures are known by their number.
inline std::string iconPicture(int number) { return "resources/icons/icon_" + std::to_string(number) + ".png"; }

inline std::string buttonPicture(int number, const char* state = "") {
    return "resources/btns/btn_" + std::to_string(number) + state + ".png";
}
inline void setButtonPicture(Button& button, int number) {
    button.setPictures(buttonPicture(number), buttonPicture(number, "_1"));
}
constexpr int tickBox(bool ticked) { return ticked ? 1083 : 1082; }  // the number of the button's picture
