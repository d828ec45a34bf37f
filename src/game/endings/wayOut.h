#pragma once
#include "game/scene/Screen.h"

// Out of a room. The call lets the player go, then `next` leads on. Who is out already can't be let go again: he is led
// on all the same.
void quitRoom(const Screen& screen, const Json& call, Act next);
void ifOut(Act next);  // runs it if the player is in no room any more

void goHome();                            // to the lobby, by the server where the player has logged in
void goOn(const Screen& screen);          // the same, but who has no lobby yet goes straight into the next room
void stopWatching(const Screen& screen);  // wherever the player belongs
