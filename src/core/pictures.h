#pragma once
#include "engine/Button.h"

// Many pictures are known by their number.
inline std::string iconPicture(int number) { return "resources/icons/icon_" + std::to_string(number) + ".png"; }

inline void setButtonPicture(Button& button, int number) {
    const auto name = "resources/btns/btn_" + std::to_string(number);
    button.setPictures(name + ".png", name + "_1.png");
}
