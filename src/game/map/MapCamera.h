#pragma once
#include "core/Ui.h"
#include "engine/Flick.h"

// What is seen of the map: a finger drags it, a flick carries it on until it comes to rest, and two fingers or the
// wheel zoom it. The map always covers the screen.
class MapCamera {
public:
    // The clouds lie higher: they pass faster, and grow faster. `moved` is called after every change of the view.
    void create(Node& map, Node& clouds, std::function<void()> moved);

    void touch(Touch phase, const Finger& finger);
    void zoom(float times, Vec around);  // a point of the scene
    void centreOn(Vec point);            // of the map, as are the others
    Vec under(Vec scenePoint) const { return map->fromScene(scenePoint); }
    Rect seen() const;
    float scale() const { return map->scale().x; }
    float smallest() const;  // at this scale the map just covers the screen

    bool locked = false;  // the player can't move it; the tutorial does that
    float north = 0;      // so far the land goes on above the map: what lies there can be seen below the buttons

private:
    struct Edges {  // those that it has been pushed against
        bool x = false, y = false;
    };
    Edges place(Vec corner);
    void slide();
    void stop();

    Node *map = nullptr, *clouds = nullptr;
    std::function<void()> moved;
    Flick flick;
    double heard = 0;  // when the finger last moved
    ActionHandle sliding = 0;
};
