#include "engine/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <gmock/gmock.h>

#include "engine/Files.h"

using testing::internal::CaptureStderr;
using testing::internal::GetCapturedStderr;

namespace {
// A machine whose sound device is `device`: "dummy" plays without being heard.
struct Machine {
    explicit Machine(const char* device) {
        Sound::close();
        setenv("SDL_AUDIODRIVER", device, 1);
    }
    ~Machine() {
        Sound::close();
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
};

// Ten seconds of silence: the header of a WAV file and 220500 samples of two bytes.
std::string silence() {
    const char header[] =
        "RIFF\xcc\xba\6\0WAVEfmt \x10\0\0\0\1\0\1\0\x22\x56\0\0\x44\xac\0\0\2\0\x10\0data\xa8\xba\6\0";
    const auto path = Files::writable() + "silence.wav";
    Files::write(path, std::string(header, 44) + std::string(441000, '\0'));
    return path;
}
}  // namespace

TEST(Sound, ReturningToATrackGoesOnWhereItWasLeft) {
    Machine machine("dummy");
    const auto road = silence(), battle = Files::writable() + "battle.wav";
    Files::copy(road, battle);
    const auto place = [] { return Mix_GetMusicPosition(nullptr); };
    const auto playUntil = [](const auto& reached) {
        for (int frame = 0; frame < 200 && !reached(); ++frame, SDL_Delay(10)) Sound::frame();
        return reached();
    };
    Sound::playMusic(road, true);
    ASSERT_TRUE(playUntil([&] { return place() > .5; }));
    Sound::playMusic(road, true);
    EXPECT_GT(place(), .5) << "the track that plays begins again";
    Sound::playMusic(battle);
    ASSERT_TRUE(playUntil([&] { return Mix_PlayingMusic() && place() < .3; })) << "the next track never begins";
    Sound::stopMusic();
    Sound::playMusic(road, true);
    EXPECT_TRUE(playUntil([&] { return Mix_FadingMusic() != MIX_FADING_OUT && place() > .5; }));
    EXPECT_LT(place(), 1.5);
}

TEST(Sound, AFanfareLowersTheMusicMeanwhile) {
    Machine machine("dummy");
    const auto frames = [] {
        for (int frame = 0; frame < 20; ++frame) Sound::frame();
    };
    Sound::playMusic(silence());
    Sound::playEffect(silence(), true);
    frames();
    EXPECT_LT(Mix_VolumeMusic(-1), MIX_MAX_VOLUME / 2);
    Sound::stopEffects();
    frames();
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME);
}

TEST(Sound, MissingFileIsNamedOnceAndStaysSilent) {
    Machine machine("dummy");
    Sound::playMusic(silence());
    CaptureStderr();
    for (int time = 0; time < 3; ++time) Sound::playEffect("sound/none.mp3");
    Sound::playMusic("sound/lost.mp3");
    EXPECT_EQ(GetCapturedStderr(), "no sound sound/none.mp3\nno sound sound/lost.mp3\n");
    EXPECT_EQ(Mix_Playing(-1), 0);
    EXPECT_FALSE(Mix_PlayingMusic()) << "the track before plays on";
}

TEST(Sound, MachineWithoutSoundRunsOnAndSaysSoOnce) {
    Machine machine("none");
    CaptureStderr();
    Sound::playMusic(silence());
    Sound::playEffect(silence());
    Sound::playMusic(silence());
    Sound::stopEffects();
    Sound::stopMusic();
    EXPECT_THAT(GetCapturedStderr(), testing::MatchesRegex("no sound: [^\n]+\n"));
}

// The game was started during a call.
TEST(Sound, IsHeardOnceTheDeviceIsFree) {
    Machine machine("none");
    CaptureStderr();
    Sound::playMusic(silence());
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Sound::playMusic(silence());
    GetCapturedStderr();
    EXPECT_TRUE(Mix_PlayingMusic());
}

TEST(Sound, EffectsOverlapWithoutLimitAndStopTogether) {
    Machine machine("dummy");
    const auto file = silence();
    for (int time = 0; time < 50; ++time) Sound::playEffect(file);
    EXPECT_EQ(Mix_Playing(-1), 50);
    Sound::stopEffects();
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST(Sound, IsHeardAgainAfterTheWindowWasOpenedAnew) {
    Machine machine("dummy");
    Sound::playMusic(silence());
    Sound::close();
    Sound::playMusic(silence());
    EXPECT_TRUE(Mix_PlayingMusic());
}
