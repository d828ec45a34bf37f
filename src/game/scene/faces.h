#pragma once
#include "core/Config.h"
#include "engine/Image.h"
#include "game/store/config/ConfigData.h"

// Lords by the number of their look. The server may name one that this client doesn't have: then it is the first.
inline int knownLook(int look) {
    constexpr int everybodys = 4;  // known before the tables are loaded
    const bool isKnown = (look >= 1 && look <= everybodys) || the<ConfigData>().data.cfg_monarch_figure.find(look);
    return isKnown ? look : 1;
}

inline std::string lordPicture(int look) { return "resources/hero/hero_0" + std::to_string(knownLook(look)) + ".png"; }
inline std::string lordLand(int look) {  // behind him
    return "resources/panel/border_1090_" + std::to_string(knownLook(look)) + ".jpg";
}
inline std::string lordFace(int look, bool grey = false) {
    return "resources/hero/head_0" + std::to_string(knownLook(look)) + (grey ? "_1.png" : ".png");
}
inline std::string framedFace(int look) { return "resources/hero/head2_0" + std::to_string(knownLook(look)) + ".png"; }

// A speaker at one side of the screen looks into it. All are drawn as if they stood on the left.
inline void standAside(Image& speaker, bool right) {
    const float size = speaker.scale().y;
    speaker.setScale(Vec{right ? -size : size, size});
    speaker.setX(right ? the<Config>().GAME_SCREEN_SIZE.width : 0);
}
