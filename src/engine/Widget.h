#pragma once
#include <cmath>

#include "Listener.h"
#include "Node.h"

enum class Touch { began, moved, ended, cancelled };

// Whether a finger that has moved this far still taps; it may slip a little.
inline bool isTap(Vec way) {
    constexpr float reach = 10;
    return std::abs(way.x) < reach && std::abs(way.y) < reach;
}

// One finger on the screen, from its first contact to its last, in scene coordinates.
struct Finger {
    int id = 0;
    Vec start, last, point;  // `last` is where it was one move before
    bool scrolls = false;    // a list or a map has taken it up: it clicks nothing any more
};

// A node that can be touched.
class Widget : public Cloned<Widget, Node> {
public:
    bool touchable() const { return takesTouches; }
    void setTouchable(bool touchable) { takesTouches = touchable; }

    // Whether touches end here or go on to what lies behind. Switched on during a touch, it takes the
    // touch away from everything behind, the list around it too.
    bool swallows() const { return keepsTouches; }
    void setSwallows(bool swallows) { keepsTouches = swallows; }

    // A click is a press and a release on the widget. A later listener replaces the one before.
    void onClick(std::function<void()> listener) { clicked = std::move(listener); }
    bool answers() const { return bool(clicked); }  // whether anything happens at a click
    void onTouch(std::function<void(Touch, const Finger&)> listener) { touchedBy = std::move(listener); }
    // Lets two fingers or the wheel zoom the widget. The listener gets the factor, and the point that stays in place.
    // `onTouch` gets two fingers as one, half way between them. While `allowed` says no, it gets the first one alone.
    void onZoom(std::function<void(float times, Vec around)> listener, std::function<bool()> allowed = nullptr) {
        zoomedBy = std::move(listener);
        zoomAllowed = std::move(allowed);
    }
    bool zooms() const { return bool(zoomedBy); }
    bool mayZoom() const { return !zoomAllowed || zoomAllowed(); }
    void zoom(float times, Vec around) {
        if (mayZoom()) zoomedBy(times, around);
    }

    // On the desktop this key clicks it: "Return".
    const std::string& key() const { return ownKey; }
    void setKey(std::string key) { ownKey = std::move(key); }

    virtual bool covers(Vec own) const { return width() > 0 && height() > 0 && box().contains(own); }
    virtual bool clips() const { return false; }  // what is on it shows only within it

    virtual void touch(Touch phase, Finger& finger);
    void click();

protected:
    virtual void activate() {}  // what the widget itself does at a click

private:
    bool takesTouches = false, keepsTouches = true;
    Listener<> clicked;
    Listener<Touch, const Finger&> touchedBy;
    Listener<float, Vec> zoomedBy;
    std::function<bool()> zoomAllowed;
    std::string ownKey;
};
