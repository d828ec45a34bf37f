#include "engine/Shelves.h"

#include <gtest/gtest.h>

#include <random>
#include <vector>

// Pictures that came and went at random must never stand on one another, and leave the sheet as it was.
TEST(Shelves, HandOutEachPlaceOnceAndTakeItBack) {
    constexpr int side = 256;
    Shelves shelves(side);
    struct Taken {
        Shelves::Place place;
        int height;
    };
    std::vector<Taken> taken;
    std::vector<int> owner(side * side);
    const auto cover = [&](const Taken& one, int from, int to) {
        for (int y = one.place.y; y < one.place.y + one.height; ++y)
            for (int x = one.place.x; x < one.place.x + one.place.width; ++x) {
                ASSERT_EQ(owner[size_t(y * side + x)], from);
                owner[size_t(y * side + x)] = to;
            }
    };
    std::mt19937 random(1);
    for (int turn = 0; turn < 3000; ++turn) {
        const int width = int(random() % 90 + 1), height = int(random() % 40 + 1);
        if (const auto place = shelves.take(width, height)) {
            taken.push_back({*place, height});
            cover(taken.back(), 0, 1);
        } else {
            ASSERT_GT(taken.size(), 10u);
            std::swap(taken[random() % taken.size()], taken.back());
            cover(taken.back(), 1, 0);
            shelves.giveBack(taken.back().place);
            taken.pop_back();
        }
    }
    for (const auto& one : taken) shelves.giveBack(one.place);
    EXPECT_TRUE(shelves.empty());
    EXPECT_TRUE(shelves.take(side, side));
}

// Another sheet costs four megabytes.
TEST(Shelves, PutLowPicturesIntoHighRowsOnceAllRowsAreTaken) {
    Shelves shelves(256);
    for (int row = 0; row < 4; ++row) ASSERT_TRUE(shelves.take(200, 64));
    EXPECT_TRUE(shelves.take(50, 20));
    EXPECT_FALSE(shelves.take(60, 20));
}
