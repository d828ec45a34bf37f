#include <SDL2/SDL.h>

#include <cstdlib>

#include "engine/Files.h"
#include "engine/Stage.h"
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
}

int main(int, char**) {
    Files::setShipped(setting("GAME_PACKAGE", folder(SDL_GetBasePath()) + "package/"));
    Files::setWritable(setting("GAME_DATA", folder(SDL_GetPrefPath("", "k47"))));
    Stage::open({"三國", std::atoi(setting("GAME_WIDTH", "1334").c_str()),
                 std::atoi(setting("GAME_HEIGHT", "750").c_str())});
    startGame();
    Stage::run();
    endGame();
    Stage::close();
}
