#pragma once
#include "BattleLogs.h"
#include "WatchedBattle.h"
#include "core/alerts.h"
#include "game/scene/LayerBase.h"
#include "game/scene/wishes.h"

// Shows a battle as it was fought, or joins one that still goes on.
class LayerBattle : public LayerBase {
public:
    LayerBattle() : LayerBase("LayerBattle.csb") {}
    void onCreate() override;
    void removeLayout();

    void loadBattle(const WatchBattle& battle, Act left);  // `left` gives the screen back to the view behind it
    void stop();                                           // and frees all that the battle needed
    const WatchedBattle* watched() const { return battle.get(); }

private:
    void wireButtons();

    void showLoading(bool loading);
    void fetch();
    void onLoadBattleData(BattleLog log);
    void takeStep();
    void fail();

    void startPlayBattle();
    void setSpeed(int times);  // 1, 2 or 4
    void tick();
    void leave();

    Act left;
    BattleKey wanted;
    bool loading = false, live = false;
    std::unique_ptr<WatchedBattle> battle;
    int speed = 1;
    int64_t shownAt = 0;                  // the server's time at the last tick
    ActionHandle patience = 0, next = 0;  // the end of waiting for the log; the next step or tick
};
