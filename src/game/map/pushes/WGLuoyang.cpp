#include "game/connection/push.h"
#include "game/store/records/luoyang.h"

PUSH(WGLuoyang, LuoyangTroops, const LuoyangGuard& guard) { tell(guard); }
PUSH(WGLuoyang, hurt, const std::vector<CampKill>& camps) { tell(CampKills{camps}); }
