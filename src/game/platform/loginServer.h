#pragma once
#include "core/alerts.h"
#include "game/store/records/ServerAssignment.h"

// Takes the player over to the game server of an assignment. `failed` runs if it lets nobody in.
void loginServer(const ServerAssignment& assignment, Act arrived, Act failed);

// Back to where he has logged in; at once if he is there.
void returnToMainServer(const Act& arrived, Act failed);
