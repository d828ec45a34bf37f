#pragma once
#include <memory>
#include <optional>
#include <string_view>

#include "geometry.h"

struct SDL_Surface;
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
Surface own(SDL_Surface* surface);

// In design units; a file may have more than a pixel to each. None if it is broken.
std::optional<Size> sizeOfPicture(std::string_view file);
