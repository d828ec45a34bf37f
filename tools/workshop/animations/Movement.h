#pragma once
#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

// Where a joint is, seen from its parent's, or what a movement changes in it. Y points up; turns are clockwise.
struct Pose {
    float x = 0, y = 0, turn = 0, size = 1, opacity = 1;
    float wide = 1, high = 1;  // only for what is drawn on the joint itself

    Pose changed(const Pose& by) const;
};

// Words such as "x 3 turn -20"; the rest stays as it is.
Pose readPose(const std::string& words);

struct Movement {
    std::string name;
    int frames = 1;
    bool loop = false;
    int every = 1;  // redrawn only every so many frames: slow drifts look the same and cost less

    // Adds another element of the same movement. If both change the same value of a bone, the later one counts.
    void add(const pugi::xml_node& from);
    void stretch(int toFrames);
    Pose changeOf(const std::string& bone, float frame) const;

    struct Key {
        float frame, value;
        float (*ease)(float way);  // from the key before
    };
    using Tracks = std::map<std::string, std::vector<Key>>;  // by the words for the numbers of a pose
    std::map<std::string, Tracks> bones{};                   // by name
};
