#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/geometry.h"

struct Raster {
    int width, height;
    std::vector<Color> colors;  // row by row from the top
};

// Writes a .jpg, or a .png with as few colours as it takes to look the same. The file tells how sharp it is.
void writePicture(const Raster& pixels, const std::filesystem::path& to, double sharpness);
