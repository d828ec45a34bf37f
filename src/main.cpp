#include <SDL2/SDL.h>

#include <cstdlib>

#include "engine/Files.h"
#include "engine/Stage.h"
#include "engine/Timers.h"
#include "engine/guard.h"
#include "game/platform/PlatformLocal.h"
#include "game/start.h"

namespace {
std::string folder(char* path) {
    const std::string text = path ? path : "./";
    SDL_free(path);
    return text;
}

std::string setting(const char* name, const std::string& otherwise) {
    const auto* value = std::getenv(name);
    return value ? value : otherwise;
}

float number(const char* text) { return float(std::atof(text)); }
}  // namespace

// client [PICTURE SECONDS]: with both, it saves what it shows after that time, and ends.
int main(int count, char** words) {
    Files::setShipped(setting("GAME_PACKAGE", folder(SDL_GetBasePath()) + "package/"));
    Files::setWritable(setting("GAME_DATA", folder(SDL_GetPrefPath("", "k47"))));
    PlatformLocal::hasStore = setting("GAME_STORE", "") == "practice";
    const bool opened = guarded([] {
        Stage::open({"山河一局", int(number(setting("GAME_WIDTH", "1334").c_str())),
                     int(number(setting("GAME_HEIGHT", "750").c_str()))});
    });
    if (!opened) return 1;
    startGame();
    if (count == 3)
        Timers::once(number(words[2]), [&] {
            Stage::capture(words[1]);
            Stage::quit();
        });
    Stage::run();
    endGame();
    Stage::close();
}
