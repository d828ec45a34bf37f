#include "svg.h"

#include <librsvg/rsvg.h>

#include <memory>
#include <stdexcept>

namespace {
template <auto close>
struct Closer {
    void operator()(auto* thing) const { close(thing); }
};
template <class Thing, auto close>
using Owned = std::unique_ptr<Thing, Closer<close>>;
}  // namespace

void drawSvg(const std::string& svg, const std::filesystem::path& to) {
    const auto* data = reinterpret_cast<const guint8*>(svg.data());
    const Owned<RsvgHandle, g_object_unref> drawing(rsvg_handle_new_from_data(data, svg.size(), nullptr));
    double width = 0, height = 0;
    if (!drawing || !rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
        throw std::runtime_error("no drawing with a width and a height");

    const Owned<cairo_surface_t, cairo_surface_destroy> picture(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width), int(height)));
    const Owned<cairo_t, cairo_destroy> brush(cairo_create(picture.get()));
    const RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(drawing.get(), brush.get(), &whole, nullptr) ||
        cairo_surface_write_to_png(picture.get(), to.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("can't be drawn");
}
