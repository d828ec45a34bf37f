#pragma once
#include "core/alerts.h"
#include "game/store/records/ServerAssignment.h"

// Takes the player over to the game server of an assignment. `failed` runs if it lets nobody in.
void loginServer(const ServerAssignment& assignment, Act arrived, Act failed);

// Takes the player back to the server where he has logged in. If he is there, `arrived` runs at once.
void returnToMainServer(const Act& arrived, Act failed);
