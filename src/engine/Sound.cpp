#include "Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <memory>
#include <optional>
#include <unordered_map>
#include <utility>

#include "Files.h"
#include "guard.h"

namespace {
using Track = std::unique_ptr<Mix_Music, void (*)(Mix_Music*)>;
using Effect = std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)>;

std::unordered_map<std::string, Track> tracks;
std::unordered_map<std::string, Effect> effects;
std::unordered_map<std::string, double> places;  // seconds at which the tracks were left
std::string playing;
bool waiting = false;        // until the last track has faded out
bool releasing = false;      // frees the tracks once nothing plays
int leader = -1;             // the channel of an effect that lowers the music
std::optional<bool> opened;  // unknown until the first sound is wanted

bool open() { return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0; }

bool ready() {
    if (opened) return *opened;
    opened = open();
    if (!*opened) logLine(std::string("no sound: ") + SDL_GetError());
    return *opened;
}

// Loads a sound once; one that can't be read is named in the log once and stays silent.
template <class Kind, class Load, class Free>
Kind* find(std::unordered_map<std::string, std::unique_ptr<Kind, void (*)(Kind*)>>& all, const std::string& file,
           Load load, Free free) {
    const auto known = all.find(file);
    if (known != all.end()) return known->second.get();
    auto* sound = load(Files::find(file).c_str());
    if (!sound) logLine("no sound " + file);
    return all.emplace(file, std::unique_ptr<Kind, void (*)(Kind*)>(sound, free)).first->second.get();
}

Mix_Music* track(const std::string& file) { return find(tracks, file, Mix_LoadMUS, Mix_FreeMusic); }
Mix_Chunk* effect(const std::string& file) {
    return find(
        effects, file, [](const char* path) { return Mix_LoadWAV(path); }, Mix_FreeChunk);
}

constexpr int fadeIn = 300, fadeOut = 400;  // milliseconds

// Fades out, as a tone that is cut off clicks.
void leaveTrack(const std::string& track) {
    if (Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT) {
        places[track] = Mix_GetMusicPosition(nullptr);
        Mix_FadeOutMusic(fadeOut);
    }
    waiting = false;
}

// Changes the volume gradually, as a sudden step would be heard.
void makeRoom() {
    constexpr int full = MIX_MAX_VOLUME, low = full * 3 / 10, step = full / 12;
    if (leader >= 0 && !Mix_Playing(leader)) leader = -1;
    const int now = Mix_VolumeMusic(-1), wanted = leader >= 0 ? low : full;
    if (now != wanted) Mix_VolumeMusic(std::clamp(wanted, now - step, now + step));
}
}  // namespace

void Sound::playMusic(const std::string& file, bool fromWhereItWas) {
    if (opened == false) opened = open();  // a phone call may have kept the device until now
    if (!ready()) {
        playing = file;
        return;
    }
    if (file == playing && (waiting || Mix_PlayingMusic())) return;
    leaveTrack(std::exchange(playing, file));
    if (!fromWhereItWas) places.erase(file);
    waiting = track(file);
    if (!waiting) Mix_HaltMusic();
    frame();
}

void Sound::stopMusic() {
    const auto track = std::exchange(playing, "");
    if (!ready()) return;
    leaveTrack(track);
    releasing = true;
    frame();
}

void Sound::frame() {
    if (!opened.value_or(false)) return;
    makeRoom();
    if (Mix_PlayingMusic()) return;
    if (std::exchange(releasing, false)) tracks.clear();
    if (!std::exchange(waiting, false)) return;
    const double place = places[playing];
    Mix_FadeInMusicPos(track(playing), -1, place > 0 ? fadeIn : 0, place);
}

void Sound::preload(const std::string& file) {
    if (ready()) track(file);
}

void Sound::playEffect(const std::string& file, bool aloud) {
    auto* sound = ready() ? effect(file) : nullptr;
    if (!sound) return;
    int channel = Mix_PlayChannel(-1, sound, 0);
    if (channel < 0) {  // every channel is busy
        Mix_AllocateChannels(Mix_AllocateChannels(-1) + 16);
        channel = Mix_PlayChannel(-1, sound, 0);
    }
    if (aloud) leader = channel;
}

void Sound::preloadEffect(const std::string& file) {
    if (ready()) effect(file);
}

void Sound::unloadEffect(const std::string& file) { effects.erase(file); }

void Sound::stopEffects() {
    if (ready()) Mix_HaltChannel(-1);
}

void Sound::close() {
    if (!std::exchange(opened, std::nullopt).value_or(false)) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    waiting = releasing = false;
    leader = -1;
    tracks.clear();
    effects.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}
