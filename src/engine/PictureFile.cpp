#include "PictureFile.h"

#include <SDL2/SDL_image.h>
#include <zlib.h>

#include <algorithm>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <thread>
#include <utility>

namespace {
constexpr size_t largestSide = 8192;  // more than any card takes

size_t number(std::string_view bytes, size_t at, int count) {
    size_t value = 0;
    for (int i = 0; i < count; ++i) value = value << 8 | uint8_t(bytes[at + i]);
    return value;
}

// Files from elsewhere name no density, the ratio 1:1, or one to a length, which means nothing on a screen.
float sharpnessOf(size_t density, size_t unit) { return unit == 0 && density > 1 ? float(density) / 100 : 1; }

// The image library may try for ever to make sense of a damaged file. Every chunk of a PNG file has a checksum.
std::optional<float> pngSharpness(std::string_view file) {
    float sharpness = 1;
    for (size_t at = 8; at + 12 <= file.size();) {
        const size_t length = number(file, at, 4);
        if (length > file.size() - at - 12) return {};
        const auto chunk = file.substr(at + 4, 4 + length), kind = chunk.substr(0, 4);
        if (crc32(0, reinterpret_cast<const Bytef*>(chunk.data()), uInt(chunk.size())) !=
            number(file, at + 8 + length, 4))
            return {};
        const bool first = at == 8;
        if (first != (kind == "IHDR") || (first && length != 13)) return {};
        if (first && (number(chunk, 4, 4) > largestSide || number(chunk, 8, 4) > largestSide)) return {};
        if (kind == "pHYs" && length == 9) sharpness = sharpnessOf(number(chunk, 4, 4), number(chunk, 12, 1));
        if (kind == "IEND") return sharpness;
        at += 12 + length;
    }
    return {};
}

float jpegSharpness(std::string_view file) {
    return file.substr(6, 5) == std::string_view("JFIF\0", 5) ? sharpnessOf(number(file, 14, 2), number(file, 13, 1))
                                                              : 1;
}

Size inUnits(size_t width, size_t height, float sharpness) {
    return {std::round(float(width) / sharpness), std::round(float(height) / sharpness)};
}

// It stands in the first of the segments that begin a frame, C0 to CF without the three that only hold tables.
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
    if (!file.starts_with("\x89PNG\r\n\x1a\n")) return {};
    const auto sharpness = pngSharpness(file);
    if (!sharpness) return {};
    return inUnits(number(file, 16, 4), number(file, 20, 4), *sharpness);
}

Surface own(SDL_Surface* surface) { return {surface, SDL_FreeSurface}; }

void PictureReading::ahead(const std::shared_ptr<PictureReading>& picture) {
    static const auto formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // by one thread, before the others need them
    static boost::asio::thread_pool readers(formats ? std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1 : 1);
    boost::asio::post(readers, [wanted = std::weak_ptr(picture)] {
        if (const auto picture = wanted.lock()) std::call_once(picture->begun, [&] { picture->read(); });
    });
}

Surface PictureReading::take() {
    std::call_once(begun, [this] { read(); });
    return std::move(pixels);
}

void PictureReading::read() {
    const auto content = std::exchange(file, {});
    const auto decoded = own(IMG_Load_RW(SDL_RWFromConstMem(content.data(), int(content.size())), true));
    if (decoded) pixels = own(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0));
}
