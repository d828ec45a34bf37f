#pragma once
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "geometry.h"

struct SDL_Surface;
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
Surface own(SDL_Surface* surface);

// In design units; a file may have more than a pixel to each. None if it is broken.
std::optional<Size> sizeOfPicture(std::string_view file);

// The pixels of a file. They are read by whoever comes first: a thread that reads ahead, or the one that needs them.
class PictureReading {
public:
    explicit PictureReading(std::string file) : file(std::move(file)) {}
    static void ahead(const std::shared_ptr<PictureReading>& picture);
    Surface take();  // null if the file is broken

private:
    void read();

    std::string file;
    std::once_flag begun;
    Surface pixels = own(nullptr);
};
