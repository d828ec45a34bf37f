#pragma once
#include "game/scene/Screen.h"
#include "game/store/records/battles.h"

// The names of lords. The server is asked for those who aren't known in the room any more, once at each opening of the
// screen, which is redrawn when the answer has come.
class Names {
public:
    std::string of(int64_t uid, const Screen& screen);
    std::string opponentIn(const BattleReportRecord& battle, const Screen& screen);
    std::string attackerIn(const BattleReportRecord& battle, const Screen& screen);
    std::string defenderIn(const BattleReportRecord& battle, const Screen& screen);

private:
    std::map<int64_t, std::string> asked;
};
