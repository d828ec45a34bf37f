#include "game/connection/push.h"

// The contest's dialogs ask the server when they open.
static const PushHandler elsewhere({"Emperor@cancel", "Emperor@enlist", "Emperor@fire", "Emperor@employ"});
