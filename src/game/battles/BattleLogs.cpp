#include "BattleLogs.h"

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "game/store/records/GameMode.h"

std::string BattleLogs::getLocalBattleFilePath(const BattleKey& battle) {
    static const std::map<int, std::string> prefixes = {{GameMode::NORMAL, ""},
                                                        {GameMode::EMPEROR, "E"},
                                                        {GameMode::CHALLENGE, "f"},
                                                        {GameMode::WGEMPEROR, "w"},
                                                        {GameMode::LYC, "y"}};
    const auto prefix = prefixes.find(battle.mode);
    if (prefix == prefixes.end() || battle.id <= 0 || battle.sid <= 0) return "";
    return the<Config>().BATTLELOG_PATH + prefix->second + std::to_string(battle.id) + "_" +
           std::to_string(battle.sid) + ".log";
}

std::optional<BattleLog> BattleLogs::read(const std::string& text) {
    const auto json = parseJson(text);
    if (!json.is_object() || !json.contains("generalInfo")) return {};
    return from<BattleLog>(json);
}

std::optional<BattleLog> BattleLogs::find(const BattleKey& battle) {
    const auto path = getLocalBattleFilePath(battle);
    const auto text = path.empty() ? std::nullopt : Files::read(path);
    if (!text) return {};
    auto log = read(*text);
    if (!log) Files::remove(path);
    return log;
}

void BattleLogs::keep(const BattleKey& battle, const std::string& text) {
    if (const auto path = getLocalBattleFilePath(battle); !path.empty()) Files::write(path, text);
}
