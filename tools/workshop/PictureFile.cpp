#include "PictureFile.h"

#include <cstdio>  // the JPEG library needs it

#include <jpeglib.h>
#include <libimagequant.h>
#include <png.h>

#include <cmath>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "Job.h"
#include "Owned.h"

extern "C" void omp_set_num_threads(int);  // not every compiler brings its header

namespace {
// A density without a unit of length: pixels to a hundred units of the screen.
unsigned densityOf(double sharpness) { return unsigned(std::lround(sharpness * 100)); }

std::string jpeg(const Raster& pixels, double sharpness) {
    jpeg_compress_struct file{};
    jpeg_error_mgr errors{};
    file.err = jpeg_std_error(&errors);
    jpeg_create_compress(&file);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&file, &bytes, &size);
    file.image_width = JDIMENSION(pixels.width);
    file.image_height = JDIMENSION(pixels.height);
    file.input_components = 4;
    file.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&file);
    jpeg_set_quality(&file, 85, true);
    file.optimize_coding = true;
    file.density_unit = 0;
    file.X_density = file.Y_density = UINT16(densityOf(sharpness));
    jpeg_start_compress(&file, true);
    while (file.next_scanline < file.image_height) {
        auto* row = JSAMPROW(&pixels.colors[size_t(file.next_scanline) * size_t(pixels.width)]);
        jpeg_write_scanlines(&file, &row, 1);
    }
    jpeg_finish_compress(&file);
    jpeg_destroy_compress(&file);
    std::string text(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    return text;
}

struct Reduced {
    liq_palette palette;
    std::vector<uint8_t> indices;
};

// Up to 256 colours, dithered where they don't suffice; nothing if the difference can be seen.
std::optional<Reduced> reduced(const Raster& pixels) {
    omp_set_num_threads(1);  // other pictures keep the other cores busy
    const Owned<liq_attr, liq_attr_destroy> wish(liq_attr_create());
    liq_set_speed(wish.get(), 5);  // from this speed on it dithers only where one colour runs into another
    liq_set_quality(wish.get(), 75, 95);
    const Owned<liq_image, liq_image_destroy> image(
        liq_image_create_rgba(wish.get(), pixels.colors.data(), pixels.width, pixels.height, 0));
    liq_result* found = nullptr;
    if (!image || liq_image_quantize(image.get(), wish.get(), &found) != LIQ_OK) return {};
    const Owned<liq_result, liq_result_destroy> result(found);
    liq_set_dithering_level(found, .8f);
    Reduced made{{}, std::vector<uint8_t>(pixels.colors.size())};
    if (liq_write_remapped_image(found, image.get(), made.indices.data(), made.indices.size()) != LIQ_OK) return {};
    made.palette = *liq_get_palette(found);
    return made;
}

[[noreturn]] void fail(png_structp, png_const_charp why) { throw std::runtime_error(why); }

void setPalette(png_structp file, png_infop info, const liq_palette& palette) {
    std::vector<png_color> colors;
    std::vector<png_byte> opacities;
    for (unsigned i = 0; i < palette.count; ++i) {
        const auto& entry = palette.entries[i];
        colors.push_back({entry.r, entry.g, entry.b});
        opacities.push_back(entry.a);
    }
    png_set_PLTE(file, info, colors.data(), int(colors.size()));
    png_set_tRNS(file, info, opacities.data(), int(opacities.size()), nullptr);
}

std::string png(const Raster& pixels, double sharpness) {
    const auto few = reduced(pixels);
    std::string text;
    auto* file = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, nullptr);
    auto* info = png_create_info_struct(file);
    const std::shared_ptr<void> end(nullptr, [&](void*) { png_destroy_write_struct(&file, &info); });
    png_set_write_fn(
        file, &text,
        [](png_structp to, png_bytep bytes, size_t count) {
            static_cast<std::string*>(png_get_io_ptr(to))->append(reinterpret_cast<char*>(bytes), count);
        },
        nullptr);
    png_set_IHDR(file, info, png_uint_32(pixels.width), png_uint_32(pixels.height), 8,
                 few ? PNG_COLOR_TYPE_PALETTE : PNG_COLOR_TYPE_RGB_ALPHA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_set_pHYs(file, info, densityOf(sharpness), densityOf(sharpness), PNG_RESOLUTION_UNKNOWN);
    if (few) setPalette(file, info, few->palette);
    png_write_info(file, info);
    const auto* row = few ? few->indices.data() : reinterpret_cast<const uint8_t*>(pixels.colors.data());
    for (int y = 0; y < pixels.height; ++y, row += size_t(pixels.width) * (few ? 1 : 4)) png_write_row(file, row);
    png_write_end(file, info);
    return text;
}
}  // namespace

void writePicture(const Raster& pixels, const std::filesystem::path& to, double sharpness) {
    write(to, to.extension() == ".jpg" ? jpeg(pixels, sharpness) : png(pixels, sharpness));
}
