#pragma once
#include "game/store/records/Ending.h"
#include "game/store/records/lords.h"
#include "game/store/records/rooms.h"

// How the player stands: his record in the room, or his camp's. A watcher has none.
const RoomRole* myEnd();
bool hasWon(const RoomRole& end);
bool inTutorial();  // its room is still part of it

// Whether the match has raised him to another office. Experience that he couldn't use any more doesn't count as a rise.
bool hasRisen(const RoomRole& end);

// The scene of the story that a victory opens, an id in `cfg_achievement_chapter`; 0 if there is none. `player` is how
// the server knows him since.
int sceneAfter(const RoomRole& end, const RoleRecord& player);
