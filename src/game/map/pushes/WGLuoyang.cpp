#include "game/connection/push.h"

// The map's panel of the battle shows them.
static const PushHandler elsewhere({"WGLuoyang@hurt", "WGLuoyang@LuoyangTroops"});
