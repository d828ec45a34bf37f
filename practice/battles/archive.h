#pragma once
#include "fight.h"

namespace practice {
class Room;
class World;

// What can still be watched and read. The oldest make room for new ones.
void keepLog(World& world, const Battle& battle, const Outcome& outcome);  // when it begins: it can be watched live
void keepReport(Room& room, const BattleReportRecord& report);             // when it ends
}  // namespace practice
