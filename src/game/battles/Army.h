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

    bool isWall() const { return id == 0; }
    bool isDead() const { return dead; }
    int soldiers() const { return armynum; }

    void walkTo(Vec point, int order, bool stands);  // then it stands, unless it goes straight on with a blow
    void walkBack();

    void setSoldiers(int number);
    void updateAnger(int pips);
    void die();
    void vanish();  // dead, but nobody saw it

    using Buffs = OneOrMore<BuffRecord>;
    void showBuff(const Buffs& begun);
    void clearBuffs(const Buffs& ended);
    void passRound();  // in logs that don't tell which end

private:
    void addBar(const BattleUnitRecord& unit);
    void drawBuffs();

    Ui bar;
    int armynum;
    const int armynum_max;
    bool dead = false;
    std::map<int, int> buffs;  // how many of each are active
    std::map<int, Ref<Armature>> buffsAnimate;
};
