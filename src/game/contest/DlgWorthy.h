#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// The heroes who have come to a lord's hall. He ticks whom he accepts; a free hero can follow him, or leave again.
class DlgWorthy : public Dlg {
public:
    DlgWorthy() : Dlg("DlgWorthy.csb") {}
    void onCreate() override;
    void onShow(Act back);
    void draw() override;

private:
    enum class Visitor { lord, free, other };
    static Visitor visitor();

    void lookAgain();
    void drawWords() const;
    static void drawHero(const Ui& slot, const HeroRecord& hero);
    const HeroRecord* heroIn(int slot) const;
    void turn(int step);

    void choose(const HeroRecord& hero);
    void employ(int64_t uid);
    void fire(int64_t uid);
    void enlistOrLeave();

    int page = 0;
};
