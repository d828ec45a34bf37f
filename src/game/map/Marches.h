#pragma once
#include <map>

#include "engine/Node.h"

// The armies on the roads: a row of arrowheads from city to city, one for all that go the same way.
class Marches {
public:
    void create(Node& node_atkflg);
    void draw(int cid, int tarcid);  // both ways
    void drawAround(int cid);        // after the city has changed hands

private:
    using Way = std::pair<int, int>;  // from one city to another
    void drawWay(Way way, bool both);

    Node* node_atkflg = nullptr;
    std::map<Way, Ref<Node>> rows;
};
