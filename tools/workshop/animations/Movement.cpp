#include "Movement.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace {
const std::map<std::string, float (*)(float)> eases{
    {"even", [](float way) { return way; }},
    {"soft", [](float way) { return .5f - .5f * std::cos(way * std::numbers::pi_v<float>); }},
    {"in", [](float way) { return way * way; }},
    {"out", [](float way) { return way * (2 - way); }},
    {"over", [](float way) { return 1 + (way - 1) * (way - 1) * (2.7f * (way - 1) + 1.7f); }},
    {"jump", [](float way) { return way < 1 ? 0.f : 1.f; }},
};

const std::map<std::string, float Pose::*> measures{
    {"x", &Pose::x},       {"y", &Pose::y},       {"turn", &Pose::turn},       {"size", &Pose::size},
    {"wide", &Pose::wide}, {"high", &Pose::high}, {"opacity", &Pose::opacity},
};

template <class T>
const T& meant(const std::map<std::string, T>& all, const std::string& word) {
    const auto found = all.find(word);
    if (found == all.end()) throw std::runtime_error("what is \"" + word + "\"?");
    return found->second;
}

std::map<std::string, float> readMeasures(const std::string& words) {
    std::map<std::string, float> values;
    std::istringstream from(words);
    float value;
    for (std::string measure; from >> measure; values[measure] = value) {
        meant(measures, measure);
        if (!(from >> value)) throw std::runtime_error("no number after \"" + measure + "\" in \"" + words + '"');
    }
    return values;
}

using Keys = std::vector<Movement::Key>;

float between(const Movement::Key& a, const Movement::Key& b, float way) {
    return a.value + (b.value - a.value) * b.ease(way);
}

// A loop goes from the last key on to the first.
float valueAt(const Keys& keys, const Movement& movement, float frame) {
    const auto after = std::find_if(keys.begin(), keys.end(), [&](const auto& key) { return key.frame > frame; });
    if (after != keys.begin() && after != keys.end()) {
        const auto& before = *(after - 1);
        return between(before, *after, (frame - before.frame) / (after->frame - before.frame));
    }
    if (!movement.loop) return after == keys.begin() ? keys.front().value : keys.back().value;
    const float rest = float(movement.frames) - keys.back().frame + keys.front().frame;
    const float gone = frame - keys.back().frame + (after == keys.begin() ? float(movement.frames) : 0);
    return rest > 0 ? between(keys.back(), keys.front(), gone / rest) : keys.back().value;
}
}  // namespace

Pose Pose::changed(const Pose& by) const {
    return {x + by.x, y + by.y, turn + by.turn, size * by.size, opacity * by.opacity, wide * by.wide, high * by.high};
}

Pose readPose(const std::string& words) {
    Pose pose;
    for (const auto& [measure, value] : readMeasures(words)) pose.*measures.at(measure) = value;
    return pose;
}

void Movement::add(const pugi::xml_node& from) {
    frames = std::max(frames, from.attribute("frames").as_int());
    loop |= from.attribute("loop").as_bool();
    every = std::max(every, from.attribute("every").as_int());

    std::map<std::string, Tracks> told;
    for (const auto& pose : from.children("pose")) {
        const float frame = pose.attribute("at").as_float();
        const auto ease = meant(eases, pose.attribute("ease").as_string("soft"));
        for (const auto& bone : pose.attributes()) {
            const std::string bonesName = bone.name();
            if (bonesName == "at" || bonesName == "ease") continue;
            for (const auto& [measure, value] : readMeasures(bone.value())) {
                auto& keys = told[bonesName][measure];
                const auto later = [](float at, const Key& key) { return at < key.frame; };
                keys.insert(std::upper_bound(keys.begin(), keys.end(), frame, later), {frame, value, ease});
            }
        }
    }
    for (auto& [bone, tracks] : told)
        for (auto& [measure, keys] : tracks) bones[bone][measure] = std::move(keys);
}

void Movement::stretch(int toFrames) {
    for (auto& [bone, tracks] : bones)
        for (auto& [measure, keys] : tracks)
            for (auto& key : keys) key.frame *= float(toFrames) / float(frames);
    frames = toFrames;
}

Pose Movement::changeOf(const std::string& bone, float frame) const {
    Pose change;
    if (const auto moved = bones.find(bone); moved != bones.end())
        for (const auto& [measure, keys] : moved->second) change.*measures.at(measure) = valueAt(keys, *this, frame);
    return change;
}
