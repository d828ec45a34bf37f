#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "game/entry/announcement.h"

// The account plays elsewhere now; the server is about to close the line.
PUSH(Home, login, bool elsewhere) {
    if (elsewhere) the<GameSocket>().onBeKickedOut();
}

PUSH(Home, serverStoped, int64_t end) { showMaintenance(end); }
