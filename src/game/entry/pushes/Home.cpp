#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "game/entry/announcement.h"

// The account plays elsewhere now; the server is about to close the line.
PUSH(Home, login, const Json& elsewhere) {
    if (!elsewhere.is_null() && elsewhere != false) the<GameSocket>().onBeKickedOut();
}

PUSH(Home, serverStoped, int64_t end) { showMaintenance(end); }
