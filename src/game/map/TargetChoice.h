#pragma once
#include <map>
#include <optional>
#include <set>

#include "City.h"
#include "game/scene/wishes.h"

class Screen;

// Where an army or a transport goes: the cities in its reach are marked, and a tap on one asks who sets out. The
// choice stays until somebody has left, or the player gives it up.
class TargetChoice {
public:
    TargetChoice(const Screen& map, std::map<int, City>& cities) : map(map), cities(cities) {}

    void create();
    void begin(const ChooseTarget& wish);
    void end();
    void refresh();  // after a city has changed
    bool runs() const { return wish.has_value(); }
    void choose(int cid) const;
    Vec middle() const;  // of the city and those next to it: most often it is one of them

private:
    const Screen& map;
    std::map<int, City>& cities;
    std::optional<ChooseTarget> wish;
    std::set<int> reached;  // the cities that he can get to
};
