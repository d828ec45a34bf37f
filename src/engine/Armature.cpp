#include "Armature.h"

#include <algorithm>
#include <array>
#include <map>

#include <nlohmann/json.hpp>

#include "Canvas.h"
#include "Clock.h"
#include "Files.h"
#include "guard.h"

// A part's pose at a keyframe. Poses in between are interpolated.
struct Key {
    float frame, x, y, rotation, scaleX, scaleY, opacity;
    bool operator==(const Key&) const = default;
};

struct Part {
    std::string name;
    Picture picture;
    Rect area;   // its share of the picture, in fractions from the top left
    Rect place;  // around its joint
    Color color;
    std::vector<Key> keys;
};

struct Armature::Movement {
    std::string name;
    int frames = 1;
    bool loop = false;
    int every = 0;            // redrawn only every so many frames; 0: in every frame
    std::vector<Part> parts;  // from the back to the front
};

struct Animation {
    std::vector<Armature::Movement> movements;
};

namespace {
constexpr float framesPerSecond = 30;

using Json = nlohmann::json;
std::map<std::string, std::shared_ptr<const Animation>> animations;
std::map<std::string, std::vector<std::string>> files;  // the names of the animations in each file

Part readPart(const Json& from, const std::string& folder) {
    Part part;
    const auto picture = folder + from.at("picture").get<std::string>();
    part.picture = Picture::load(picture);
    Picture::expect(picture);  // starts loading it, as a battle can't wait for it
    const auto whole = part.picture.size();
    const auto area = from.value("area", std::array{0.f, 0.f, whole.width, whole.height});
    part.area = {area[0] / whole.width, area[1] / whole.height, area[2] / whole.width, area[3] / whole.height};
    const auto anchor = from.value("anchor", std::array{.5f, .5f});
    part.place = {-anchor[0] * area[2], -anchor[1] * area[3], area[2], area[3]};
    const auto color = from.value("color", std::array<uint8_t, 3>{255, 255, 255});
    part.color = {color[0], color[1], color[2], 255};
    for (const auto& key : from.at("keys")) {
        const auto n = key.get<std::array<float, 7>>();
        part.keys.push_back({n[0], n[1], n[2], n[3], n[4], n[5], n[6]});
    }
    if (part.keys.empty()) throw std::runtime_error("a part without keys");
    return part;
}

std::shared_ptr<Animation> readAnimation(const Json& from, const std::string& folder) {
    auto animation = std::make_shared<Animation>();
    for (const auto& one : from) {
        Armature::Movement movement{one.at("name"),
                                    std::max(1, one.at("frames").get<int>()),
                                    one.value("loop", false),
                                    one.value("every", 0),
                                    {}};
        for (const auto& part : one.at("parts")) movement.parts.push_back(readPart(part, folder));
        animation->movements.push_back(std::move(movement));
    }
    return animation;
}

Key between(const Key& a, const Key& b, float frame) {
    const float way = b.frame > a.frame ? (frame - a.frame) / (b.frame - a.frame) : 0;
    const auto mix = [way](float from, float to) { return from + (to - from) * way; };
    return {frame,
            mix(a.x, b.x),
            mix(a.y, b.y),
            mix(a.rotation, b.rotation),
            mix(a.scaleX, b.scaleX),
            mix(a.scaleY, b.scaleY),
            mix(a.opacity, b.opacity)};
}

Key pose(const std::vector<Key>& keys, float frame) {
    const auto after = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.frame > frame; });
    if (after == keys.begin()) return keys.front();
    return after == keys.end() ? keys.back() : between(*(after - 1), *after, frame);
}

std::vector<std::string> readFile(const std::string& file) {
    std::vector<std::string> names;
    guarded([&] {
        const auto text = Files::read(file);
        if (!text) throw std::runtime_error("no animation file " + file);
        const auto folder = file.substr(0, file.rfind('/') + 1);
        const auto parsed = Json::parse(*text);
        for (const auto& [name, movements] : parsed.at("animations").items()) {
            if (!animations.contains(name)) animations[name] = readAnimation(movements, folder);
            names.push_back(name);
        }
    });
    return names;
}

// An animation that was purged is read again from its file.
std::shared_ptr<const Animation> animationCalled(const std::string& name) {
    if (!animations.contains(name))
        for (const auto& [file, names] : files)
            if (std::ranges::find(names, name) != names.end()) readFile(file);
    const auto found = animations.find(name);
    return found == animations.end() ? nullptr : found->second;
}

float shownFrame(const Armature::Movement& movement, float frame) {
    return movement.every ? std::floor(frame / float(movement.every)) * float(movement.every) : frame;
}

// While nothing in the figure moves, it needn't be redrawn.
bool differs(const Armature::Movement& movement, float before, float after) {
    return std::any_of(movement.parts.begin(), movement.parts.end(), [&](const Part& part) {
        auto was = pose(part.keys, before);
        const auto is = pose(part.keys, after);
        was.frame = is.frame;
        return was != is;
    });
}
}  // namespace

void Armature::loadFile(const std::string& file) {
    if (!files.contains(file)) files[file] = readFile(file);
}

void Armature::unloadFile(const std::string& file) {
    for (const auto& name : files[file]) animations.erase(name);
    files.erase(file);
}

void Armature::purge() {
    std::erase_if(animations, [](const auto& entry) { return entry.second.use_count() == 1; });
    std::erase_if(files, [](const auto& entry) { return entry.second.empty(); });
}

Armature::Armature(const std::string& name) : animation(animationCalled(name)) {
    if (!animation) logLine("no animation " + name);
}

int Armature::movementCount() const { return animation ? int(animation->movements.size()) : 0; }
int Armature::frames() const { return current ? current->frames : 0; }
const std::string& Armature::movement() const { return wanted; }

void Armature::play(const std::string& name, Loop loop, int fromFrame) {
    wanted = name;
    const Movement* found = nullptr;
    for (int i = 0; i < movementCount(); ++i)
        if (animation->movements[i].name == name) found = &animation->movements[i];
    start(found, loop, fromFrame);
}

void Armature::play(int index, Loop loop, int fromFrame) {
    const bool known = index >= 0 && index < movementCount();
    wanted = known ? animation->movements[index].name : "";
    start(known ? &animation->movements[index] : nullptr, loop, fromFrame);
}

void Armature::start(const Movement* next, Loop loop, int fromFrame) {
    current = next;
    loops = current && (loop == Loop::forever || (loop == Loop::asFile && current->loop));
    frame = float(fromFrame);
    paused = false;
    playing = changed = true;
    if (weak_from_this().lock()) startMoving();
}

void Armature::setPlaces(std::vector<Vec> all) { change(places, std::move(all)); }

void Armature::goTo(int next) { show(float(next)); }

void Armature::show(float next) {
    if (!changed && current && shows())
        changed = differs(*current, shownFrame(*current, frame), shownFrame(*current, next));
    frame = next;
}

void Armature::advance(float elapsed) {
    if (calm) {
        waited += elapsed;
        const auto now = int64_t(Clock::steady() * calm);
        if (std::exchange(step, now) == now) return;
        elapsed = std::exchange(waited, 0.f);
    }
    Node::advance(elapsed);
    if (!playing || paused) return;
    const float last = current ? float(current->frames) : 0;
    const float next = frame + elapsed * speed * framesPerSecond;
    if (next < last) return show(next);
    if (loops) return show(std::fmod(next, last));
    show(last);
    finish();
}

// The listener may start the next movement.
void Armature::finish() {
    playing = false;
    ended(std::string(wanted));
}

void Armature::draw(Canvas& canvas, const Transform& own, Color color) const {
    if (!current) return;
    const float at = shownFrame(*current, frame);
    std::vector<std::pair<Transform, Color>> poses;
    poses.reserve(current->parts.size());
    for (const auto& part : current->parts) {
        const auto key = pose(part.keys, at);
        auto seen = color * part.color;
        seen.a = uint8_t(float(seen.a) * std::clamp(key.opacity, 0.f, 255.f) / 255);
        poses.emplace_back(Transform::placed({key.x, key.y}, key.rotation, {key.scaleX, key.scaleY}), seen);
    }
    for (const auto& place : places) {
        const auto here = own * Transform{.x = place.x, .y = place.y};
        for (size_t i = 0; i < poses.size(); ++i) {
            const auto& part = current->parts[i];
            canvas.draw(part.picture, here * poses[i].first, part.place, poses[i].second, part.area);
        }
    }
}
