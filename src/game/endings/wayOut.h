#pragma once
#include "game/scene/Screen.h"

// Leaves a room: makes the call, then runs `next`. If the player is out already the server refuses, and `next` runs all
// the same.
void quitRoom(const Screen& screen, const Json& call, Act next);
void ifOut(Act next);  // runs it if the player is in no room any more

void goHome();                            // to the lobby, by the server where the player has logged in
void goOn(const Screen& screen);          // the same, but a player without a lobby goes straight into the next room
void stopWatching(const Screen& screen);  // wherever the player belongs
