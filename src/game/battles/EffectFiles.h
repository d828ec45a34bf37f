#pragma once
#include "game/store/records/battleLog.h"

// The animations and sounds that a battle needs. They are loaded one by one before it begins, and freed after it.
class EffectFiles {
public:
    explicit EffectFiles(const BattleLog& log);
    ~EffectFiles();
    EffectFiles(const EffectFiles&) = delete;
    EffectFiles& operator=(const EffectFiles&) = delete;

    size_t count() const { return files.size(); }
    void load(size_t number) const;

private:
    void add(const std::string& effect, bool sounds);

    std::vector<std::string> files;
};
