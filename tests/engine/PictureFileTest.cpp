#include "engine/PictureReading.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "tools/workshop/svg.h"

namespace {
std::string folder() { return Files::writable(); }

std::string drawn(const std::string& name, int width, int height, double sharpness) {
    const auto size = "width='" + std::to_string(width) + "' height='" + std::to_string(height) + "'";
    const auto path = folder() + name;
    drawSvg("<svg xmlns='http://www.w3.org/2000/svg' " + size + "><circle r='9' fill='red' opacity='.5'/></svg>", path,
            sharpness);
    return *Files::read(path);
}
}  // namespace

TEST(PictureFile, ASharperPictureKeepsItsSizeOnTheScreen) {
    const struct {
        std::string name;
        int width, height;
        double sharpness;
        int pixels;
    } pictures[] = {{"a.png", 170, 60, 1.44, 245}, {"b.png", 1, 1, 1.44, 1},     {"c.png", 16, 9, 1, 16},
                    {"d.png", 33, 47, 2, 66},      {"e.jpg", 435, 7, 1.44, 626}, {"f.jpg", 20, 20, 1, 20}};
    for (const auto& [name, width, height, sharpness, pixels] : pictures) {
        const auto file = drawn(name, width, height, sharpness);
        EXPECT_EQ(sizeOfPicture(file), (Size{float(width), float(height)})) << name;
        const auto reading = std::make_shared<PictureReading>(folder() + name);
        PictureReading::begin(reading);
        const auto read = reading->take();
        ASSERT_EQ(read.size(), 1) << name;
        EXPECT_EQ(read[0].place.width, pixels) << name;
    }
}

TEST(PictureFile, OneFromAnotherToolHasOnePixelPerUnit) {
    const auto square = own(SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 32, SDL_PIXELFORMAT_RGBA32));
    IMG_SavePNG(square.get(), (folder() + "a.png").c_str());
    IMG_SaveJPG(square.get(), (folder() + "a.jpg").c_str(), 80);
    for (const auto* name : {"a.png", "a.jpg"})
        EXPECT_EQ(sizeOfPicture(*Files::read(folder() + name)), (Size{30, 20})) << name;
}

TEST(PictureFile, OneThatClaimsToBeHugeIsRefused) {
    const auto square = own(SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 32, SDL_PIXELFORMAT_RGBA32));
    IMG_SavePNG(square.get(), (folder() + "a.png").c_str());
    IMG_SaveJPG(square.get(), (folder() + "a.jpg").c_str(), 80);
    for (const auto* name : {"a.png", "a.jpg"})
        for (const int claimed : {8192, 8193}) {
            auto file = *Files::read(folder() + name);
            const auto side = file.find(std::string("\0\x1e", 2));  // the first 30 in it is the width
            file[side] = char(claimed >> 8);
            file[side + 1] = char(claimed);
            EXPECT_EQ(sizeOfPicture(file).value_or(Size{}).width, claimed > 8192 ? 0 : claimed) << name;
        }
}

// The image library tries for ever to read on in some of these.
TEST(PictureFile, ADamagedOneIsRefused) {
    const auto whole = drawn("a.png", 20, 20, 1);
    const auto isTaken = [](const std::string& file) { return sizeOfPicture(file) && isWhole(file); };
    ASSERT_TRUE(isTaken(whole));
    for (size_t i = 0; i < whole.size(); ++i) {
        EXPECT_FALSE(isTaken(whole.substr(0, i))) << "ends after " << i;
        auto damaged = whole;
        damaged[i] ^= 4;
        EXPECT_FALSE(isTaken(damaged)) << "wrong at " << i;
    }
}
