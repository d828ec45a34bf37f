#pragma once
#include <sys/types.h>

// Each opens a screen of the running game, and gives the process of its server.
pid_t openLobby();
pid_t openCity();
pid_t leaveCity();     // for the map
pid_t openTenRooms();  // one after the other; the last one stays
void timeTheWay();     // tells the seconds from the login to the lobby, and from there to a map
