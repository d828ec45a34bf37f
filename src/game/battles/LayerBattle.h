#pragma once
#include <deque>

#include "BattleLogs.h"
#include "EffectFiles.h"
#include "Replay.h"
#include "core/alerts.h"
#include "game/scene/LayerBase.h"
#include "game/scene/wishes.h"

// Shows a battle as it was fought, or joins one that still goes on.
class LayerBattle : public LayerBase {
public:
    void create(Node& on, Act left);  // `left` gives the screen back to the view behind it
    void loadBattle(const WatchBattle& battle);
    void removeLayout();
    void stop();  // and lets go of all that the battle needed

    const Replay* replay() const { return shown ? &shown->replay : nullptr; }  // once it is loaded
    const Field* field() const { return shown ? &shown->field : nullptr; }

private:
    // All that one battle needs.
    struct Shown {
        Shown(const Ui& ui, BattleLog log) : log(std::move(log)), effects(this->log), field(ui, this->log) {}
        const BattleLog log;
        const EffectFiles effects;
        Field field;
        Replay replay{field};
    };
    struct Step {
        float percent;
        std::string text;
        std::function<void()> work;
    };

    void wireButtons();
    void showLoading(bool loading);
    void fetch();
    void onLoadBattleData(BattleLog log);
    void planSteps();
    void takeStep();
    void startPlayBattle();
    void fail();
    void leave();

    void setSpeed(int times);  // 1, 2 or 4
    void showSpeed(int times);
    void tick();

    Act left;
    BattleKey wanted;
    bool loading = false, live = false;
    std::unique_ptr<Shown> shown;
    std::deque<Step> steps;
    int speed = 1;
    ActionHandle next = 0, patience = 0;  // the next step or tick; the end of waiting for the log
};
