#include "PictureReading.h"

#include <SDL2/SDL_image.h>
#include <zlib.h>

#include <algorithm>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>
#include <cstring>
#include <thread>
#include <utility>

#include "Files.h"

namespace {
Surface converted(Surface picture) {
    constexpr auto format = SDL_PIXELFORMAT_RGBA32;
    return picture->format->format == format ? std::move(picture)
                                             : own(SDL_ConvertSurfaceFormat(picture.get(), format, 0));
}

// It shares the picture's memory.
Surface cutOut(const SDL_Surface& picture, const SDL_Rect& part) {
    const auto& format = *picture.format;
    auto* corner = static_cast<uint8_t*>(picture.pixels) + part.y * picture.pitch + part.x * format.BytesPerPixel;
    auto cut = own(
        SDL_CreateRGBSurfaceWithFormatFrom(corner, part.w, part.h, format.BitsPerPixel, picture.pitch, format.format));
    if (format.palette) SDL_SetSurfacePalette(cut.get(), format.palette);
    return cut;
}
}  // namespace

// The pieces are as equal as possible.
std::vector<PicturePiece> inPieces(Surface picture) {
    constexpr int longestSide = 1024;
    const int width = picture->w, height = picture->h;
    const int columns = (width - 1) / longestSide + 1, rows = (height - 1) / longestSide + 1;
    std::vector<PicturePiece> pieces;
    if (columns * rows == 1) {
        pieces.push_back({{0, 0, float(width), float(height)}, converted(std::move(picture))});
        return pieces;
    }
    for (int i = 0; i < columns * rows; ++i) {
        const int left = width * (i % columns) / columns, right = width * (i % columns + 1) / columns;
        const int top = height * (i / columns) / rows, bottom = height * (i / columns + 1) / rows;
        const SDL_Rect part{left, top, right - left, bottom - top};
        auto copy = own(SDL_ConvertSurfaceFormat(cutOut(*picture, part).get(), SDL_PIXELFORMAT_RGBA32, 0));
        pieces.push_back({{float(left), float(top), float(part.w), float(part.h)}, std::move(copy)});
    }
    return pieces;
}

// Every chunk of a PNG file has a checksum.
bool isWhole(std::string_view file) {
    const auto* bytes = reinterpret_cast<const Bytef*>(file.data());
    const auto number = [&](size_t at) {
        uint32_t value = 0;
        std::memcpy(&value, bytes + at, 4);
        return SDL_SwapBE32(value);
    };
    if (!file.starts_with("\x89PNG")) return true;
    for (size_t at = 8; at + 12 <= file.size();) {
        const size_t length = number(at), end = at + 8 + length;
        if (end + 4 > file.size() || crc32(0, bytes + at + 4, uInt(4 + length)) != number(end)) return false;
        if (file.substr(at + 4, 4) == "IEND") return true;
        at = end + 4;
    }
    return false;
}

void PictureReading::begin(const std::shared_ptr<PictureReading>& picture) {
    if (std::exchange(picture->begun, true)) return;
    static const auto formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // by one thread, before the others need them
    static boost::asio::thread_pool readers(formats ? std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1 : 1);
    boost::asio::post(readers, [wanted = std::weak_ptr(picture)] {
        if (const auto picture = wanted.lock()) picture->read();
    });
}

bool PictureReading::endsWithin(double seconds) const {
    return pieces.wait_for(std::chrono::duration<double>(seconds)) == std::future_status::ready;
}

void PictureReading::read() {
    const auto file = Files::readFrom(path).value_or("");
    auto pixels = own(isWhole(file) ? IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), true) : nullptr);
    result.set_value(pixels ? inPieces(std::move(pixels)) : std::vector<PicturePiece>());
}
