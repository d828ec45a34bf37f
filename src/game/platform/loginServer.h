#pragma once
#include "core/alerts.h"
#include "game/store/records/servers.h"

// Takes the player over to the game server of an assignment. `failed` runs if it lets nobody in.
void loginServer(const ServerAssignment& assignment, Act arrived, Act failed);
