#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "geometry.h"

struct SDL_Surface;
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
Surface own(SDL_Surface* surface);

// What a picture's file holds.
struct PictureFile {
    Surface pixels = own(nullptr);  // none if the file is broken
    Size size;                      // in design units; a file may have more than a pixel to each
};
PictureFile readPicture(const std::string& content);
std::optional<Size> sizeOfPicture(std::string_view content);  // none if the file is broken
