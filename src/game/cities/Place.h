#pragma once
#include "core/Ui.h"
#include "game/store/records/buildings.h"

class Armature;

// One of the ten places in a city: empty ground, or a building with its sign. A building grows with its level.
class Place {
public:
    Place(Widget& ground, Node& signs);  // the signs are above all buildings

    void clear();  // nobody knows yet what stands there
    void draw(const BuildingRecord& building);
    void drawEmpty();
    void drawDust();  // round something new

private:
    void drawWork(const BuildingRecord& building);
    Armature& add(const std::string& animation, float scale = 1);

    Widget& ground;
    Ui ui, sign;
    Widget& board;
};
