#include "MapCamera.h"

#include <algorithm>

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Clock.h"

namespace {
constexpr float eventsASecond = 60;  // speeds are told in units for each event of a finger
constexpr float topSpeed = 200;      // on each axis
constexpr float reach = 1.2f;        // the longer a slide lasts, the faster it is
constexpr float bounce = .2f;        // so much of the speed is left at an edge

constexpr float parallax = .42f;
constexpr float cloudScale(float scale) { return 1.193f * scale - .193f; }

Size screen() { return the<Config>().GAME_SCREEN_SIZE; }

// Above lie more buttons than below.
Vec middleOfWhatIsFree() { return screen().middle() - Vec{0, 70}; }
}  // namespace

void MapCamera::create(Node& ground, Node& sky, std::function<void()> listener) {
    map = &ground;
    clouds = &sky;
    moved = std::move(listener);
    flick.press();
    sliding = 0;
    locked = false;
    north = 0;
}

float MapCamera::smallest() const { return std::max(screen().width / map->width(), screen().height / map->height()); }

Rect MapCamera::seen() const {
    const Vec corner = map->position() * (-1 / scale());
    const float height = std::min(screen().height / scale(), map->height() - corner.y);
    return {corner.x, corner.y, screen().width / scale(), height};
}

void MapCamera::touch(Touch phase, const Finger& finger) {
    const double now = Clock::steady();
    flick.wait(float(now - std::exchange(heard, now)));
    if (phase == Touch::began) {
        stop();
        flick.press();
    } else if (phase == Touch::moved && !locked) {
        flick.sweep(finger.point - finger.last);
        place(map->position() + finger.point - finger.last);
    } else if (phase == Touch::ended && finger.scrolls && !locked) {
        slide();
    }
}

void MapCamera::zoom(float times, Vec around) {
    const float scale = std::clamp(this->scale() * times, smallest(), 1.f);
    const Vec fixed = under(around), before = map->toParent() * fixed;
    map->setScale(scale);
    place(before - fixed * scale);
}

void MapCamera::centreOn(Vec point) {
    stop();
    place(middleOfWhatIsFree() - point * scale());
}

MapCamera::Edges MapCamera::place(Vec corner) {
    const auto covering = [this](float at, float screen, float map) {
        return std::clamp(at, std::min(screen - map * scale(), 0.f), 0.f);
    };
    const Vec inside{covering(corner.x, screen().width, map->width()),
                     covering(corner.y, screen().height, map->height() + north)};
    map->setPosition(inside);

    const Vec middle = map->size().middle(), away = (screen().middle() - inside) * (1 / scale()) - middle;
    const float high = cloudScale(scale());
    clouds->setScale(high);
    clouds->setPosition(screen().middle() - (middle + away * (1 / parallax)) * high);
    moved();
    return {inside.x != corner.x, inside.y != corner.y};
}

// Slower and slower; how long depends on how fast it begins. Off an edge it comes back a little.
void MapCamera::slide() {
    flick.release();
    const Vec swept = flick.advance(1 / eventsASecond);
    const Vec speed{std::clamp(swept.x, -topSpeed, topSpeed), std::clamp(swept.y, -topSpeed, topSpeed)};
    if (speed.length() <= 1) return;
    const float seconds = std::log10(std::sqrt(speed.length()));
    const Vec way = speed * (eventsASecond * reach * seconds * seconds / 2);
    sliding = map->run(act::follow(seconds, [this, way, direction = Vec{1, 1}, gone = 0.f](float time) mutable {
        const float share = time * (2 - time), step = share - std::exchange(gone, share);
        const auto [x, y] = place(map->position() + Vec{way.x * direction.x, way.y * direction.y} * step);
        if (x) direction.x *= -bounce;
        if (y) direction.y *= -bounce;
    }));
}

void MapCamera::stop() { map->stop(std::exchange(sliding, 0)); }
