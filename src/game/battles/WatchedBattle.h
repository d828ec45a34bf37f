#pragma once
#include <deque>

#include "EffectFiles.h"
#include "Replay.h"

// All that one battle needs, from its log to its sounds. It is loaded step by step, so that the screen doesn't freeze.
class WatchedBattle {
public:
    WatchedBattle(const Ui& ui, BattleLog log);

    struct Step {
        float percent;
        std::string text;
        std::function<void()> work;
    };
    std::deque<Step> steps;

private:
    void addUnits();
    void addFiles();

    const BattleLog log;
    const EffectFiles effects;

public:
    Field field;
    Replay replay{field};
};
