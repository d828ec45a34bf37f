#include "act.h"

#include <algorithm>
#include <array>
#include <numbers>

#include "Node.h"
#include "guard.h"

namespace {
using Step = std::function<void(float way)>;  // 0 at the start, 1 at the end

// Starts from the node's state when the action begins: `from` reads it and returns the function for the steps.
struct Tween : Motion {
    Tween(float seconds, std::function<Step(Node&)> from) : seconds(seconds), from(std::move(from)) {}

    void begin(Node& node) override {
        passed = 0;
        step = from(node);
    }
    float advance(Node&, float elapsed) override {
        passed += elapsed;
        const bool ended = passed >= seconds;
        step(curve(ended ? 1 : passed / seconds));
        return ended ? passed - seconds : unfinished;
    }

    float seconds, passed = 0;
    std::function<Step(Node&)> from;
    Step step;
    act::Curve curve = [](float t) { return t; };
};

Action tween(float seconds, std::function<Step(Node&)> from) {
    return std::make_unique<Tween>(seconds, std::move(from));
}

// Happens at once.
struct Instant : Motion {
    explicit Instant(std::function<void(Node&)> act) : act(std::move(act)) {}
    float advance(Node& node, float elapsed) override {
        act(node);
        return elapsed;
    }
    std::function<void(Node&)> act;
};

Action instant(std::function<void(Node&)> act) { return std::make_unique<Instant>(std::move(act)); }

struct Sequence : Motion {
    explicit Sequence(std::vector<Action> steps) : steps(std::move(steps)) {}

    void begin(Node&) override { at = 0, begun = false; }
    float advance(Node& node, float elapsed) override {
        for (; at < steps.size(); ++at, begun = false) {
            if (!begun) steps[at]->begin(node);
            begun = true;
            elapsed = steps[at]->advance(node, elapsed);
            if (elapsed < 0) return unfinished;
        }
        return elapsed;
    }

    std::vector<Action> steps;
    size_t at = 0;
    bool begun = false;
};

struct Together : Motion {
    explicit Together(std::vector<Action> parts) : parts(std::move(parts)) {}

    void begin(Node& node) override {
        running.assign(parts.size(), true);
        for (auto& part : parts) part->begin(node);
    }
    float advance(Node& node, float elapsed) override {
        float left = elapsed;
        bool all = true;
        for (size_t i = 0; i < parts.size(); ++i) {
            if (!running[i]) continue;
            const float over = parts[i]->advance(node, elapsed);
            running[i] = over < 0;
            if (running[i])
                all = false;
            else
                left = std::min(left, over);
        }
        return all ? left : unfinished;
    }

    std::vector<Action> parts;
    std::vector<bool> running;
};

struct Repeat : Motion {
    Repeat(int times, Action action) : times(times), action(std::move(action)) {}

    void begin(Node& node) override {
        left = times;
        action->begin(node);
    }
    float advance(Node& node, float elapsed) override {
        while (left != 0) {
            const float over = action->advance(node, elapsed);
            if (over < 0 || node.halted()) return unfinished;
            if (left > 0 && --left == 0) return over;
            action->begin(node);
            if (over >= elapsed) return unfinished;  // what takes no time is repeated once a frame
            elapsed = over;
        }
        return elapsed;
    }

    int times, left = 0;  // below 0: for ever
    Action action;
};

float mix(float from, float to, float way) { return from + (to - from) * way; }
Vec mix(Vec from, Vec to, float way) { return from + (to - from) * way; }
uint8_t mix(uint8_t from, uint8_t to, float way) { return uint8_t(std::lround(mix(float(from), float(to), way))); }
constexpr float pi = std::numbers::pi_v<float>;
}  // namespace

namespace act {

Action moveTo(float seconds, Vec to) {
    return tween(seconds, [to](Node& node) {
        return [&node, to, from = node.position()](float way) { node.setPosition(mix(from, to, way)); };
    });
}

// Adds its steps to the position, so that two of them can run at once.
Action moveBy(float seconds, Vec distance) {
    return tween(seconds, [distance](Node& node) {
        return [&node, distance, done = 0.f](float way) mutable {
            node.moveBy(distance * (way - done));
            done = way;
        };
    });
}

Action bezierTo(float seconds, Vec first, Vec second, Vec to) {
    return tween(seconds, [=](Node& node) {
        return [=, &node, from = node.position()](float t) {
            const float s = 1 - t;
            node.setPosition(from * (s * s * s) + first * (3 * s * s * t) + second * (3 * s * t * t) +
                             to * (t * t * t));
        };
    });
}

Action scaleTo(float seconds, Vec to) {
    return tween(seconds, [to](Node& node) {
        return [&node, to, from = node.scale()](float way) { node.setScale(mix(from, to, way)); };
    });
}

Action scaleTo(float seconds, float scale) { return scaleTo(seconds, Vec{scale, scale}); }

Action rotateTo(float seconds, float to) {
    return tween(seconds, [to](Node& node) {
        return [&node, to, from = node.rotation()](float way) { node.setRotation(mix(from, to, way)); };
    });
}

Action rotateBy(float seconds, float degrees) {
    return tween(seconds, [degrees](Node& node) {
        return [&node, degrees, from = node.rotation()](float way) { node.setRotation(from + degrees * way); };
    });
}

Action fadeTo(float seconds, int to) {
    return tween(seconds, [to](Node& node) {
        return [&node, to, from = node.opacity()](float way) {
            node.setOpacity(int(std::lround(mix(float(from), float(to), way))));
        };
    });
}

Action fadeIn(float seconds) { return fadeTo(seconds, 255); }
Action fadeOut(float seconds) { return fadeTo(seconds, 0); }

Action tintTo(float seconds, Color to) {
    return tween(seconds, [to](Node& node) {
        return [&node, to, from = node.color()](float way) {
            node.setColor(
                {mix(from.r, to.r, way), mix(from.g, to.g, way), mix(from.b, to.b, way), mix(from.a, to.a, way)});
        };
    });
}

// After an error in the function the action still takes its time, so that the next one isn't early.
Action follow(float seconds, std::function<void(float way)> function) {
    return tween(seconds, [function = std::move(function)](Node&) {
        return [function, well = true](float way) mutable { well = well && guarded([&] { function(way); }); };
    });
}

Action delay(float seconds) {
    return tween(seconds, [](Node&) { return [](float) {}; });
}

Action call(std::function<void()> function) {
    return instant([function = std::move(function)](Node&) { guarded(function); });
}
Action show() {
    return instant([](Node& node) { node.show(); });
}
Action hide() {
    return instant([](Node& node) { node.hide(); });
}
Action removeSelf() {
    return instant([](Node& node) { node.remove(); });
}

float sineIn(float t) { return 1 - std::cos(t * pi / 2); }
float sineOut(float t) { return std::sin(t * pi / 2); }
float sineInOut(float t) { return (1 - std::cos(t * pi)) / 2; }
float easeInOut(float t) { return t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }
float exponentialIn(float t) { return t == 0 ? 0 : std::pow(2.f, 10 * (t - 1)); }
float exponentialOut(float t) { return t == 1 ? 1 : 1 - std::pow(2.f, -10 * t); }

float bounceOut(float t) {
    for (const auto [until, middle, floor] :
         {std::array{1 / 2.75f, 0.f, 0.f}, {2 / 2.75f, 1.5f / 2.75f, .75f}, {2.5f / 2.75f, 2.25f / 2.75f, .9375f}})
        if (t < until) return 7.5625f * (t - middle) * (t - middle) + floor;
    return 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + .984375f;
}

Action ease(Curve curve, Action action) {
    if (auto* timed = dynamic_cast<Tween*>(action.get())) timed->curve = curve;
    return action;
}

Action sequence(std::vector<Action> actions) { return std::make_unique<Sequence>(std::move(actions)); }
Action together(std::vector<Action> actions) { return std::make_unique<Together>(std::move(actions)); }
Action repeat(int times, Action action) { return std::make_unique<Repeat>(times, std::move(action)); }
Action forever(Action action) { return std::make_unique<Repeat>(-1, std::move(action)); }
}  // namespace act
