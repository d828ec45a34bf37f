#pragma once
#include "core/alerts.h"

// For what the game asks by itself: the player goes on without waiting for the answer.
void quietly(const Act& ask);
