#include "PictureFile.h"

#include <SDL2/SDL.h>

namespace {
constexpr size_t largestSide = 8192;  // a damaged file may claim any size, and memory is taken for it

size_t number(std::string_view bytes, size_t at, int count) {
    size_t value = 0;
    for (int i = 0; i < count; ++i) value = value << 8 | uint8_t(bytes[at + i]);
    return value;
}

// Files from other tools have no density, the ratio 1:1, or one for a length, which means nothing on a screen.
float sharpnessOf(size_t density, size_t unit) { return unit == 0 && density > 1 ? float(density) / 100 : 1; }

std::optional<Size> inUnits(size_t width, size_t height, float sharpness) {
    if (width > largestSide || height > largestSide) return {};
    return Size{std::round(float(width) / sharpness), std::round(float(height) / sharpness)};
}

// The density is stored before the pixels, if at all.
float pngSharpness(std::string_view file) {
    for (size_t at = 33; at + 21 <= file.size(); at += 12 + number(file, at, 4)) {
        const auto kind = file.substr(at + 4, 4);
        if (kind == "pHYs") return sharpnessOf(number(file, at + 8, 4), number(file, at + 16, 1));
        if (kind == "IDAT") break;
    }
    return 1;
}

std::optional<Size> pngSize(std::string_view file) {
    if (file.size() < 33 || file.substr(8, 8) != std::string_view("\0\0\0\15IHDR", 8)) return {};
    return inUnits(number(file, 16, 4), number(file, 20, 4), pngSharpness(file));
}

float jpegSharpness(std::string_view file) {
    return file.substr(6, 5) == std::string_view("JFIF\0", 5) ? sharpnessOf(number(file, 14, 2), number(file, 13, 1))
                                                              : 1;
}

// The size is in the first of the segments that begin a frame: C0 to CF without the three that only hold tables.
std::optional<Size> jpegSize(std::string_view file) {
    for (size_t at = 2; at + 9 < file.size() && file[at] == '\xff'; at += 2 + number(file, at + 2, 2)) {
        const auto kind = uint8_t(file[at + 1]);
        if (kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC)
            return inUnits(number(file, at + 7, 2), number(file, at + 5, 2), jpegSharpness(file));
    }
    return {};
}
}  // namespace

std::optional<Size> sizeOfPicture(std::string_view file) {
    if (file.starts_with("\xff\xd8\xff") && file.size() > 20) return jpegSize(file);
    return file.starts_with("\x89PNG\r\n\x1a\n") ? pngSize(file) : std::nullopt;
}

Surface own(SDL_Surface* surface) { return {surface, SDL_FreeSurface}; }
