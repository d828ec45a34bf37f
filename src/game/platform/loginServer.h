#pragma once
#include "core/alerts.h"
#include "game/store/records/ServerAssignment.h"

constexpr int mainServer = 1000;  // the `serverId` of the one where the player logs in, whatever its own number

// Takes the player over to the game server of an assignment. `failed` runs if it lets nobody in.
void loginServer(const ServerAssignment& assignment, Act arrived, Act failed);

// Back to where he has logged in; at once if he is there.
void returnToMainServer(const Act& arrived, Act failed);
