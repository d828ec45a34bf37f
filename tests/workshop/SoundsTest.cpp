#include <gtest/gtest.h>

#include "tools/workshop/sounds/perform.h"

TEST(Sounds, MusicLoopsInTimeAndWithoutAClick) {
    const auto orchestra = orchestraOf("flute blown attack=.08 breath=0 vibrato=.2 overtones=1,.4");
    const auto score = scoreOf("M:4/4\nL:1/8\nQ:1/4=120\nP:A\nV:one name=flute\nK:C\nP:A\n[V:one] c8 | g8 |\n");
    const auto wave = playMusic(score, orchestra).left;
    ASSERT_EQ(wave.size(), samples(4));
    float steepest = 0;
    for (size_t n = 1; n < wave.size(); ++n) steepest = std::max(steepest, std::abs(wave[n] - wave[n - 1]));
    EXPECT_LE(std::abs(wave.front() - wave.back()), steepest);
}
