#include "tests/GameTest.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/guard.h"
#include "game/errors/traceback.h"
#include "game/start.h"

StartedGame::StartedGame() {
    Files::remove(Files::writable());
    Files::makeFolder(Files::writable());
    Settings::reload();
    if (const auto* language = std::getenv("GAME_LANGUAGE")) Settings::set("Language", language);
    Clock::set(1'700'000'000);
    startGame();
    onError([](const std::string& message, const std::string& trace) {
        ADD_FAILURE() << message << "\n" << trace;
        traceback(message, trace);
    });
}

StartedGame::~StartedGame() { endGame(); }

void allowErrors() { onError(traceback); }
