#pragma once
#include "Rig.h"

// The one picture that holds all drawings of an animation.
struct Sheet {
    Sheet(const std::string& picture, const std::vector<Rig>& rigs);

    std::string picture;  // its file's name
    std::string svg;
    Size size;
    std::map<std::string, Rect> places;  // by the drawings' names, in pixels from the top left
};
