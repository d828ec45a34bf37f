#include "Musicplay.h"

#include <chrono>
#include <unordered_map>
#include <utility>

#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/Sound.h"

template Musicplay& the();

namespace {
// The events whose sound files are numbered. Any other file is named after its event.
const std::unordered_map<std::string, int> numbers = {
    {"expedition", 1},    {"DI", 2},        {"upCity", 3},        {"upRes", 3},
    {"cityBuild", 4},     {"upGeneral", 5}, {"upStar", 6},        {"finishTask", 7},
    {"strengthEquip", 8}, {"shopBuy", 9},   {"studyPlan", 10},    {"commonRecruit", 11},
    {"autoDissolve", 12}, {"useIdea", 13},  {"carrySoldier", 14}, {"agreement", 15},
    {"useBox", 16},       {"beLeague", 17}, {"winBattle", 18}};

std::string path(const std::string& name) { return "sound/" + name + ".mp3"; }

// An event without a sound of its own is a plain click.
std::string soundOf(const std::string& event) {
    const auto number = numbers.find(event);
    const auto file = path(number == numbers.end() ? event : std::to_string(number->second));
    return Files::find(file).empty() ? path("btn") : file;
}

int choice(const std::string& key) {
    if (Settings::text(key).empty()) Settings::set(key, 1);
    return Settings::number(key);
}

// When three troops are hit at once, three times the same sound would only be louder.
bool startedJustNow(const std::string& key) {
    using Clock = std::chrono::steady_clock;
    static std::unordered_map<std::string, Clock::time_point> started;
    const auto now = Clock::now();
    const auto before = std::exchange(started[key], now);
    return now - before < std::chrono::milliseconds(50);
}
}  // namespace

void Musicplay::initMusic() {
    music_configure = {choice("music"), choice("effect"), choice("cloud")};
    Sound::stopMusic();
    if (music_configure.effect == 0) Sound::stopEffects();
}

void Musicplay::playMusic(const std::string& name) {
    // Nobody wants to hear the same first bars after each battle.
    if (music_configure.music == 1) Sound::playMusic(path(name), name == "bg2");
}

void Musicplay::stopAllGameMusic() { Sound::stopMusic(); }

void Musicplay::preloadMusic() {
    for (const auto* name : {"bg2", "bg3"}) Sound::preload(path(name));
}

void Musicplay::playEffect(const std::string& key) {
    if (music_configure.effect != 1 || startedJustNow(key)) return;
    const bool endsMatch = key == "triumph" || key == "defeat";
    Sound::playEffect(soundOf(key), endsMatch);
}

void Musicplay::playSkillEffect(int sound) {
    if (music_configure.effect == 1) Sound::playEffect(path(std::to_string(sound)));
}

void Musicplay::playGuideEffect(const std::string& voice) {
    if (!voice.empty() && music_configure.effect == 1) Sound::playEffect(path("guide/" + voice));
}

void Musicplay::stopGuideEffect() { Sound::stopEffects(); }
