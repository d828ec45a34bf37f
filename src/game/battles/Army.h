#pragma once
#include "Soldiers.h"
#include "core/Ui.h"

// A unit on the field: a general's troop with its bar, or those on the wall.
class Army : public Node {
public:
    Army(const BattleUnitRecord& unit, bool attacks);

    const int id;
    const bool attacks;
    const Vec home;
    Soldiers& figures;

    // What goes with it beneath all troops, such as the mark of its side, and above them, such as its bar.
    const Ref<Node> under = make<Node>(), over = make<Node>();

    bool isWall() const { return id == 0; }
    bool isDead() const { return dead; }
    int soldiers() const { return armynum; }

    void walkTo(Vec point, int order, bool stands);  // `stands`: whether it stops there before it strikes
    void walkBack();
    void arrive();  // at its place, from behind
    bool isUnderWay() const;
    bool hidesNameOf(const Army& other) const;  // its own name, or its bar
    void fadeName(bool away);
    void setActing(bool acts);

    void setSoldiers(int number, bool seen = true);
    void updateAnger(int pips);
    void die();
    void vanish();  // dead, but nobody saw it

    using Buffs = OneOrMore<BuffRecord>;
    void showBuff(const Buffs& begun);
    void clearBuffs(const Buffs& ended);
    void passRound();  // in logs that don't tell which end

protected:
    void advance(float elapsed) override;

private:
    void takeAlong();
    void addMarks();
    void addBar(const BattleUnitRecord& unit);
    void drawBuffs();

    Ui bar;
    int armynum;
    const int armynum_max;
    bool dead = false, nameless = false;
    std::map<int, int> buffs;  // how many of each are active
    std::map<int, std::vector<Ref<Armature>>> buffsAnimate;
};
