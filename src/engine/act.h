#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "geometry.h"

class Node;

using ActionHandle = unsigned;  // 0 is none

// Something that a node does over time.
struct Motion {
    virtual ~Motion() = default;
    virtual void begin(Node&) {}
    // Returns the time that is left over at its end, for the next action, or `unfinished`.
    virtual float advance(Node& node, float elapsed) = 0;
};
constexpr float unfinished = -1;

using Action = std::unique_ptr<Motion>;

// The actions: `node.run(act::sequence(act::moveBy(0.2, {0, 30}), act::removeSelf()))`.
namespace act {

Action moveTo(float seconds, Vec position);
Action moveBy(float seconds, Vec distance);
Action bezierTo(float seconds, Vec first, Vec second, Vec position);  // two control points, then the end
Action scaleTo(float seconds, Vec scale);
Action scaleTo(float seconds, float scale);
Action rotateTo(float seconds, float degrees);
Action rotateBy(float seconds, float degrees);
Action fadeTo(float seconds, int opacity);
Action fadeIn(float seconds);
Action fadeOut(float seconds);
Action tintTo(float seconds, Color color);
Action follow(float seconds, std::function<void(float way)> function);  // tells it how far it is, from 0 to 1

Action delay(float seconds);
Action call(std::function<void()> function);
Action show();
Action hide();
Action removeSelf();

// Each curve maps the share of the time that has passed to the share of the way.
using Curve = float (*)(float);
float sineIn(float t);
float sineOut(float t);
float sineInOut(float t);
float easeInOut(float t);
float exponentialIn(float t);
float exponentialOut(float t);
float bounceOut(float t);
Action ease(Curve curve, Action action);  // for one action that takes time

Action sequence(std::vector<Action> actions);
Action together(std::vector<Action> actions);
Action repeat(int times, Action action);
Action forever(Action action);

template <class... More>
std::vector<Action> list(More... actions) {
    std::vector<Action> all;
    (all.push_back(std::move(actions)), ...);
    return all;
}
template <class... More>
Action sequence(Action first, More... more) {
    return sequence(list(std::move(first), std::move(more)...));
}
template <class... More>
Action together(Action first, More... more) {
    return together(list(std::move(first), std::move(more)...));
}
}  // namespace act
