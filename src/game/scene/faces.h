#pragma once
#include "core/pictures.h"
#include "game/store/ConfigData.h"

// A lord's face. The server may name a look that this client doesn't have: then it is the first.
inline std::string knownFace(int look, bool grey = false) {
    const bool known = the<ConfigData>().data.cfg_monarch_figure.find(look);
    auto face = lordFace(known ? look : 1);
    return grey ? face.insert(face.rfind('.'), "_1") : face;
}
