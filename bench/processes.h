#pragma once
#include <sys/types.h>

// Each opens a screen of the running game, and gives the process of its server.
pid_t openLobby();
pid_t openCity();
pid_t leaveCity();     // for the map
pid_t openTenRooms();  // one after the other; the last one stays
void timeTheWays();  // tells of each its seconds and its slowest frame, in milliseconds: to the lobby, to a map, into a
                     // city, out of it, and across the map
