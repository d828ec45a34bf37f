#include "bake.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using Json = nlohmann::json;

namespace {
Pose poseOf(const Bone& bone, const Movement& movement, float frame) {
    float own = frame - bone.late;
    if (movement.loop && own != float(movement.frames)) own -= std::floor(own / movement.frames) * movement.frames;
    return bone.place.changed(movement.changeOf(bone.name, own));
}

// A joint's place on the screen, from its parent's.
Pose within(const Pose& parent, Pose own, bool steady) {
    const float angle = parent.turn * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    const Vec at{own.x * parent.size, own.y * parent.size};
    own.x = parent.x + at.x * c + at.y * s;
    own.y = parent.y - at.x * s + at.y * c;
    if (!steady) own.turn += parent.turn;
    own.size *= parent.size;
    own.opacity *= parent.opacity;
    return own;
}

// As the client reads it: frame, x, y, rotation, scale across and up, opacity.
using Key = std::array<double, 7>;

// How exact each of them is kept, and what may be lost between two keys.
constexpr Key parts{1, 20, 20, 10, 1000, 1000, 1}, tolerance{0, .3, .3, 1, .01, .01, 4};

Key keyOf(float frame, const Pose& pose, float sharpness, bool mirrored) {
    const double side = mirrored ? -1 : 1, scale = pose.size / sharpness;
    Key key{frame,
            side * pose.x,
            pose.y,
            side * pose.turn,
            side * scale * pose.wide,
            scale * pose.high,
            pose.opacity * 255.};
    for (size_t i = 0; i < key.size(); ++i) key[i] = std::round(key[i] * parts[i]) / parts[i];
    return key;
}

bool seen(const Key& key) { return key[6] > 0; }

Key unseenAt(double frame, Key key) {
    key[0] = frame, key[6] = 0;
    return key;
}

// The client redraws whenever something moves, so what can't be seen has to rest.
std::vector<Key> restingUnseen(const std::vector<Key>& keys) {
    std::vector<Key> result;
    for (size_t i = 0; i < keys.size(); ++i) {
        if (seen(keys[i])) {
            result.push_back(keys[i]);
            continue;
        }
        if (!result.empty()) result.push_back(unseenAt(keys[i][0], result.back()));
        if (i + 1 < keys.size() && seen(keys[i + 1])) result.push_back(unseenAt(keys[i][0], keys[i + 1]));
    }
    return result;
}

bool samePlace(const Key& a, const Key& b) { return std::equal(a.begin() + 1, a.end(), b.begin() + 1); }

bool liesBetween(const Key& a, const Key& key, const Key& b) {
    const double way = b[0] > a[0] ? (key[0] - a[0]) / (b[0] - a[0]) : 0;
    for (size_t i = 1; i < key.size(); ++i)
        if (std::abs(a[i] + (b[i] - a[i]) * way - key[i]) > tolerance[i]) return false;
    return true;
}

// Drops the keys that interpolation between the others gives as well. A rest stays a rest, not a slow drift.
std::vector<Key> needed(const std::vector<Key>& keys) {
    constexpr size_t longest = 300;  // keeps the search short in movements of minutes
    std::vector<Key> result{keys.front()};
    for (size_t from = 0, to = 2; to < keys.size(); ++to) {
        const bool rests = samePlace(keys[to - 2], keys[to - 1]), restsOn = samePlace(keys[to - 1], keys[to]);
        const bool even = std::all_of(keys.begin() + from + 1, keys.begin() + to,
                                      [&](const Key& key) { return liesBetween(keys[from], key, keys[to]); });
        if (!even || rests != restsOn || to - from > longest) result.push_back(keys[from = to - 1]);
    }
    result.push_back(keys.back());
    while (result.size() > 1 && samePlace(result.back(), *(result.end() - 2))) result.pop_back();
    return result;
}

// Where the drawing on each bone is in every frame.
std::vector<std::vector<Key>> sampled(const Rig& rig, const Movement& movement) {
    std::vector<std::vector<Key>> keys(rig.bones.size());
    std::vector<Pose> poses(rig.bones.size());
    for (int frame = 0; frame <= movement.frames; ++frame)
        for (size_t i = 0; i < rig.bones.size(); ++i) {
            const auto& bone = rig.bones[i];
            poses[i] = poseOf(bone, movement, float(frame));
            if (bone.parent >= 0) poses[i] = within(poses[bone.parent], poses[i], bone.steady);
            if (!bone.drawing.empty())
                keys[i].push_back(keyOf(frame, poses[i], rig.drawings.at(bone.drawing).sharpness, rig.mirrored));
        }
    return keys;
}

// Most numbers are whole, and shorter as such.
Json written(const std::vector<Key>& keys) {
    auto all = Json::array();
    for (const auto& key : keys) {
        auto numbers = Json::array();
        for (const double number : key) numbers.push_back(number == int(number) ? Json(int(number)) : Json(number));
        all.push_back(std::move(numbers));
    }
    return all;
}

Json bakePart(const Rig& rig, const Bone& bone, const Sheet& sheet, const std::vector<Key>& keys) {
    const auto& box = rig.drawings.at(bone.drawing).box;
    const auto& place = sheet.places.at(bone.drawing);
    Json part{{"picture", sheet.picture},
              {"area", {place.x, place.y, place.width, place.height}},
              {"anchor", {-box.x / box.width, (box.y + box.height) / box.height}},
              {"keys", written(needed(restingUnseen(keys)))}};
    if (bone.color != Color{}) part["color"] = {bone.color.r, bone.color.g, bone.color.b};
    return part;
}

Json bakeMovement(const Rig& rig, const Movement& movement, const Sheet& sheet) {
    const auto keys = sampled(rig, movement);
    std::vector<size_t> visible;
    for (size_t i = 0; i < rig.bones.size(); ++i)
        if (std::any_of(keys[i].begin(), keys[i].end(), seen)) visible.push_back(i);
    std::stable_sort(visible.begin(), visible.end(),
                     [&](size_t a, size_t b) { return rig.bones[a].layer < rig.bones[b].layer; });

    auto parts = Json::array();
    for (const auto i : visible) parts.push_back(bakePart(rig, rig.bones[i], sheet, keys[i]));
    Json baked{{"name", movement.name}, {"frames", movement.frames}, {"loop", movement.loop}, {"parts", parts}};
    if (movement.every > 1) baked["every"] = movement.every;
    return baked;
}
}  // namespace

Json bake(const Rig& rig, const Sheet& sheet) {
    auto movements = Json::array();
    for (const auto& movement : rig.movements) movements.push_back(bakeMovement(rig, movement, sheet));
    return movements;
}
