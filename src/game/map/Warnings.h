#pragma once
#include <set>
#include <vector>

#include "game/scene/LayerBase.h"

// The player's cities that others march on, each with an alarm. A tap shows the city on the map.
class Warnings : public LayerBase {
public:
    Warnings() : LayerBase("Warnings.csb") {}
    void onCreate() override;

private:
    void refresh();
    void draw();
    void addAlarm(size_t number);
    void look(int cid);

    std::vector<int> cities;
    std::set<int> seen;  // the player has looked: they don't flash any more
    bool unfolded = false;
};
