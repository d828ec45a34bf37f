#pragma once
#include <optional>

#include "game/store/records/battleLog.h"

// One battle among all of them.
struct BattleKey {
    int mode = 0;  // of its room
    int64_t id = 0;
    int sid = 0;  // the game server that keeps it
    bool operator==(const BattleKey&) const = default;
};

// The logs of battles that were watched on this device, a file each. They never change.
namespace BattleLogs {
std::optional<BattleLog> read(const std::string& text);  // nothing if that is no log

std::optional<BattleLog> find(const BattleKey& battle);  // a file that can't be read is thrown away
void keep(const BattleKey& battle, const std::string& text);

std::string getLocalBattleFilePath(const BattleKey& battle);  // empty for what can't be a battle
}  // namespace BattleLogs
