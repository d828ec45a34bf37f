#pragma once
#include "Config.h"
#include "engine/guard.h"
#include "modules.h"

inline void cclog(const std::string& text) {  // in debug builds only
    if (the<Config>().GAME_IS_DEBUG) logLine(text);
}
