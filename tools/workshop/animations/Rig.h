#pragma once
#include <vector>

#include "Dress.h"
#include "engine/geometry.h"

// Where a joint is, seen from its parent's, or what a movement changes in it. Y points up; turns are clockwise.
struct Pose {
    float x = 0, y = 0, turn = 0, size = 1, opacity = 1;
    float wide = 1, high = 1;  // only for what is drawn on the joint itself

    Pose changed(const Pose& by) const;
};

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

// How one number of a bone's pose changes.
struct Track {
    struct Key {
        float frame, value;
        float (*ease)(float way);  // from the key before
    };
    float Pose::*number;
    std::vector<Key> keys;
};

struct Movement {
    std::string name;
    int frames;
    bool loop;
    int every;  // frames between two pictures; slow drifts look the same and cost less
    std::map<std::string, std::vector<Track>> tracks;  // by the bones' names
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
