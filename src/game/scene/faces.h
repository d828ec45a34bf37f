#pragma once
#include "core/pictures.h"
#include "game/store/ConfigData.h"

// The server may name a look that this client doesn't have: then it is the first.
inline int knownLook(int look) { return the<ConfigData>().data.cfg_monarch_figure.find(look) ? look : 1; }

// A lord's face.
inline std::string knownFace(int look, bool grey = false) {
    auto face = lordFace(knownLook(look));
    return grey ? face.insert(face.rfind('.'), "_1") : face;
}
