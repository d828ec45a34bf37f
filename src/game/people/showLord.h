#pragma once
#include "game/scene/Dlg.h"

// A tap on somebody in a list: his card opens, and the list gives way to it. `own` is said of the player himself.
void showLord(Dlg& list, int64_t uid, const std::string& own = TEXT("這是你自己喲，點其他玩家頭像可查看資訊"));
