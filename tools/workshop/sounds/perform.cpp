#include "perform.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "loudness.h"

namespace {
constexpr double tail = 6;  // seconds until the last tone has surely gone

void scale(Wave& wave, double factor) {
    for (auto& sample : wave) sample *= static_cast<float>(factor);
}

void fadeOut(Wave& wave, double time) {
    const auto size = std::min(wave.size(), samples(time));
    for (size_t n = 0; n < size; ++n) wave[wave.size() - 1 - n] *= static_cast<float>(n) / static_cast<float>(size);
}

// All instruments are equally loud at the same strength; how they stand to each other is up to the tune.
Wave sound(const Instrument& instrument, const Note& note) {
    auto wave = instrument(note);
    const double loud = loudness(std::span(wave).first(std::min(wave.size(), samples(1))), samples(.2));
    scale(wave, note.strength * times(-20 - loud));
    fadeOut(wave, .006);
    return wave;
}

void add(Wave& all, const Wave& wave, size_t start, double level) {
    const auto end = std::min(wave.size(), all.size() - std::min(start, all.size()));
    for (size_t n = 0; n < end; ++n) all[start + n] += static_cast<float>(wave[n] * level);
}

Stereo play(const Tune& tune, const Orchestra& orchestra, double answers, double ring) {
    const auto size = samples(tune.length + tail);
    Stereo all{Wave(size), Wave(size)};
    for (const auto& voice : tune.voices) {
        const auto instrument = orchestra.find(voice.instrument);
        if (instrument == orchestra.end()) throw std::runtime_error("no instrument " + voice.instrument);
        const double angle = (voice.side + 1) * std::numbers::pi / 4;
        for (const auto& note : voice.notes) {
            const auto wave = sound(instrument->second, note);
            add(all.left, wave, samples(note.start), times(voice.level) * std::cos(angle));
            add(all.right, wave, samples(note.start), times(voice.level) * std::sin(angle));
        }
    }
    const auto answer = hall(all, ring);
    add(all.left, answer.left, 0, answers);
    add(all.right, answer.right, 0, answers);
    return all;
}

// Bends the highest peaks down to 0.6, so that short blows can be as loud as long tones, and a few sounds at once
// still fit into the full swing.
constexpr double bendable = 1.2;  // what is higher would be heard to bend
void soften(Stereo& sound) {
    constexpr float bend = .4f, room = .2f;
    for (auto* side : {&sound.left, &sound.right})
        for (auto& sample : *side)
            if (const float over = std::abs(sample) - bend; over > 0)
                sample = std::copysign(bend + room * std::tanh(over / room), sample);
}

void scale(Stereo& sound, double factor) {
    scale(sound.left, factor);
    scale(sound.right, factor);
}

double loudest(const Stereo& sound, size_t stretch) {
    return std::max(loudness(sound.left, stretch), loudness(sound.right, stretch));
}

void endInSilence(Stereo& sound) {
    size_t end = sound.left.size();
    while (end > 0 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < .002f) --end;
    for (auto* side : {&sound.left, &sound.right}) {
        side->resize(end);
        fadeOut(*side, seconds(end) / 4);
    }
}

void closeRing(Wave& wave, size_t length) {
    for (size_t n = length; n < wave.size(); ++n) wave[n % length] += wave[n];
    wave.resize(length);
}
}  // namespace

Stereo playEffect(const Tune& tune, const Orchestra& orchestra) {
    auto effect = play(tune, orchestra, .22, 1.1);
    double strongest = 0;
    for (const auto& voice : tune.voices)
        for (const auto& note : voice.notes) strongest = std::max(strongest, note.strength);
    const double peak = std::max(highest(effect.left), highest(effect.right));
    scale(effect, std::min(strongest * times(-17 - loudest(effect, samples(.2))), bendable / peak));
    soften(effect);
    endInSilence(effect);
    return effect;
}

Stereo playMusic(const Tune& tune, const Orchestra& orchestra) {
    auto music = play(tune, orchestra, .6, 2.6);
    for (auto* side : {&music.left, &music.right}) closeRing(*side, samples(tune.length));
    scale(music, times(-25.5 - loudest(music, music.left.size())));
    soften(music);
    return music;
}
