#pragma once
#include <vector>

#include "Dress.h"
#include "Movement.h"
#include "engine/geometry.h"

// A picture drawn around its joint, in units of the screen; y points down, as in every drawing.
struct Drawing {
    std::string svg;
    Rect box;
    float sharpness;  // pixels to a unit
};

struct Bone {
    std::string name;
    int parent = -1;
    Pose place;
    std::string drawing;  // none: a mere joint
    Color color;
    float late = 0;  // frames that it lags behind the others
    float layer = 0;
    bool steady = false;  // doesn't turn with its parent
};

// A figure or an effect: its joints, what is drawn on them, and how they move.
struct Rig {
    std::map<std::string, Drawing> drawings;
    std::string defs;         // gradients and the like that the drawings share
    std::vector<Bone> bones;  // parents before their children
    std::vector<Movement> movements;
    bool mirrored = false;
};

// A file with versions is one rig for each of them.
std::vector<Rig> readRig(const std::filesystem::path& file, const Dress& dress);
