#include <SDL2/SDL.h>

#include <cstdlib>
#include <iostream>

#include "engine/Files.h"
#include "engine/Stage.h"
#include "engine/Timers.h"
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

// client [PICTURE SECONDS]: with both, it saves what it shows after that time, and ends. That needs no display.
int main(int count, char** words) {
    const bool forPicture = count == 3;
    Files::setShipped(setting("GAME_PACKAGE", folder(SDL_GetBasePath()) + "package/"));
    Files::setWritable(setting("GAME_DATA", folder(SDL_GetPrefPath("", "k47"))));
    PlatformLocal::hasStore = setting("GAME_STORE", "") == "practice";
    try {
        Stage::open({"山河一局", int(number(setting("GAME_WIDTH", "1334").c_str())),
                     int(number(setting("GAME_HEIGHT", "750").c_str())), forPicture});
    } catch (const std::exception& error) {
        std::cerr << "The game can't open a window: " << error.what() << ".\n"
                  << "Without a display it can save a picture of itself: ./run title.png 12\n";
        return 1;
    }
    startGame();
    if (forPicture)
        Timers::once(number(words[2]), [&] {
            Stage::capture(words[1]);
            Stage::quit();
        });
    Stage::run();
    endGame();
    Stage::close();
}
