#include "svg.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <stdexcept>

#include "Owned.h"
#include "PictureFile.h"

namespace {
// Cairo stores a pixel as one number, with its colours multiplied by its opacity.
Raster pixelsOf(cairo_surface_t* picture) {
    Raster pixels{cairo_image_surface_get_width(picture), cairo_image_surface_get_height(picture), {}};
    pixels.colors.reserve(size_t(pixels.width) * size_t(pixels.height));
    cairo_surface_flush(picture);
    const auto* row = cairo_image_surface_get_data(picture);
    for (int y = 0; y < pixels.height; ++y, row += cairo_image_surface_get_stride(picture))
        for (int x = 0; x < pixels.width; ++x) {
            const uint32_t pixel = reinterpret_cast<const uint32_t*>(row)[x], opacity = pixel >> 24;
            const auto full = [&](int shift) {
                return opacity ? uint8_t(((pixel >> shift & 255) * 255 + opacity / 2) / opacity) : uint8_t(0);
            };
            pixels.colors.push_back({full(16), full(8), full(0), uint8_t(opacity)});
        }
    return pixels;
}
}  // namespace

void drawSvg(const std::string& svg, const std::filesystem::path& to, double sharpness) {
    const auto* data = reinterpret_cast<const guint8*>(svg.data());
    const Owned<RsvgHandle, g_object_unref> drawing(rsvg_handle_new_from_data(data, svg.size(), nullptr));
    double width = 0, height = 0;
    if (!drawing || !rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
        throw std::runtime_error("no drawing with a width and a height");

    const auto pixels = [&](double units) { return int(std::lround(units * sharpness)); };
    const Owned<cairo_surface_t, cairo_surface_destroy> picture(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels(width), pixels(height)));
    const Owned<cairo_t, cairo_destroy> brush(cairo_create(picture.get()));
    cairo_scale(brush.get(), pixels(width) / width, pixels(height) / height);
    const RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(drawing.get(), brush.get(), &whole, nullptr))
        throw std::runtime_error("can't be drawn");
    writePicture(pixelsOf(picture.get()), to, sharpness);
}
