#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// The heroes who have come to a lord's hall. He ticks whom he accepts; a free hero can follow him, or leave again.
class DlgWorthy : public Dlg {
public:
    void onCreate() override;
    void onShow(const std::vector<HeroRecord>& heroes, int64_t camp, Act back);

private:
    enum class Visitor { lord, free, other };
    Visitor visitor() const;

    void draw();
    void drawHero(const Ui& slot, const HeroRecord& hero);
    void arrange();  // accepted ones first, then as they came
    void turn(int step);

    void choose(const HeroRecord& hero);
    void employ(int64_t uid);
    void fire(int64_t uid);
    void setAccepted(int64_t uid, bool accepted);
    void enlistOrLeave();
    void enlist();
    void leave();

    std::vector<HeroRecord> heroes;  // without the lord
    int64_t camp = 0;
    Visitor kind{};
    int page = 0;
    bool closedForGood = false;  // whoever is accepted stays
};
