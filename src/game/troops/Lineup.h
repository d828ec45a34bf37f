#pragma once
#include "game/scene/Screen.h"
#include "game/store/Formation.h"

struct GeneralRecord;

// The nine cards of a march. Generals of the city are called to them and sent away, carried to other places, and given
// soldiers at a tap.
class Lineup {
public:
    void create(const Screen& screen, Act changed);
    void clear(int cid);  // nobody marches yet
    void callAll();       // the city's garrison
    void draw();          // drops generals who can't march any more

    const Formation& formation() const { return chosen; }
    int64_t soldiers() const;

private:
    Ui slot(int place) const;
    bool canMarch(const GeneralRecord& general) const;
    void draw(int place);
    void lightUp();

    void choose(int place);
    void put(int place, int gid);
    bool move(int from, int to);
    void openGeneral(int place) const;

    const Screen* screen = nullptr;
    Act changed;
    int cid = 0;
    Formation chosen;
    std::function<void(Widget& card, int place)> place;
};
