#pragma once
#include "game/scene/Screen.h"

// Into a room that the player doesn't have yet: the game server for its mode opens it to this call. Until then the
// screen stays, and if the server refuses, it goes on with `refused`.
void enterRoom(const Screen& screen, int mode, const Json& call, const Act& entered = {}, const Act& refused = {});

// Into the emperor's contest, to see who wins it. It is asked for where the player has logged in.
void watchContest(const Screen& screen, int64_t rid);
