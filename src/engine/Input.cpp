#include "Input.h"

#include <SDL2/SDL.h>

#include <cmath>
#include <map>
#include <utility>

#include "Keys.h"
#include "ScrollView.h"
#include "SecondTap.h"
#include "Stage.h"
#include "TextField.h"
#include "Touches.h"

namespace {
std::function<void(const std::string&)> keyListener;
std::map<int, Vec> pressedAt;
std::map<int, Vec> movedTo;  // where each finger went since the last frame
std::string typed;           // a pasted text comes in many small pieces

constexpr int mouse = -1, mirrored = -2;
constexpr float wheelStep = 60, wheelZoom = 1.1f;

Vec inScene(int x, int y) {
    const auto window = Stage::windowSize();
    return Stage::fromWindow({float(x) / window.width, float(y) / window.height});
}

Vec opposite(Vec point) { return Vec{Stage::design().width, Stage::design().height} - point; }

void flushMoves() {
    for (const auto& [finger, point] : std::exchange(movedTo, {})) Touches::moved(finger, point);
}

void flushText() {
    const auto text = std::exchange(typed, "");
    if (!text.empty() && TextField::focus) TextField::focus->insert(text);
}

void press(int finger, Vec point) {
    flushMoves();  // or what the first finger has just dragged would zoom
    if (SecondTap::isLost(point)) return SecondTap::goesOn();
    pressedAt[finger] = point;
    Touches::began(Stage::scene(), finger, point);
}

void leaveField(Vec pressed) {
    const auto* field = TextField::focus;
    if (field && !field->covers(field->fromScene(pressed))) TextField::stopTyping();
}

void release(int finger, Vec point) {
    constexpr float still = 20;
    flushMoves();
    const auto pressed = pressedAt.extract(finger);
    if (!pressed.empty()) leaveField(pressed.mapped());  // not before: as a phone's keyboard closes, the picture moves
    if (!pressed.empty() && (point - pressed.mapped()).length() < still) {
        SecondTap::mayFollow(point);
        if (!Touches::isHeard(finger)) SecondTap::targetMoved();  // something else has come under the finger
    }
    Touches::ended(finger, point);
}

void readMouseMove(const SDL_MouseMotionEvent& event) {
    movedTo[mouse] = inScene(event.x, event.y);
    movedTo[mirrored] = opposite(movedTo[mouse]);
}

// With the control key held, a second finger mirrors the mouse about the middle of the window.
void readMouseButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return;
    const Vec point = inScene(event.x, event.y);
    if (event.state == SDL_PRESSED) {
        leaveField(point);  // the input method may take a moment to let go, and the click may begin another field
        press(mouse, point);
        if (SDL_GetModState() & KMOD_CTRL) press(mirrored, opposite(point));
    } else {
        release(mouse, point);
        release(mirrored, opposite(point));
    }
}

void readWheel(const SDL_MouseWheelEvent& event) {
    const Vec point = inScene(event.mouseX, event.mouseY);
    for (const auto& widget : Touches::under(Stage::scene(), point)) {
        if (widget->zooms()) return widget->zoom(std::pow(wheelZoom, event.preciseY), point);
        if (auto* list = dynamic_cast<ScrollView*>(widget.get())) {
            const float by = event.preciseY * wheelStep;
            const bool across = list->direction() == ScrollView::Direction::horizontal;
            return list->setOffset(list->offset() + (across ? Vec{by, 0} : Vec{0, -by}));
        }
    }
}

// A touchpad reports its fingers as wheel events, too.
void readFinger(const SDL_TouchFingerEvent& event) {
    if (event.touchId == SDL_MOUSE_TOUCHID) return;  // also reported as a mouse event
    const auto device = SDL_GetTouchDeviceType(event.touchId);
    if (device == SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE || device == SDL_TOUCH_DEVICE_INDIRECT_RELATIVE) return;
    const Vec point = Stage::fromWindow({event.x, event.y});
    const int finger = int(event.fingerId);
    if (event.type == SDL_FINGERMOTION)
        movedTo[finger] = point;
    else if (event.type == SDL_FINGERDOWN)
        press(finger, point);
    else
        release(finger, point);
}

void readKey(const SDL_KeyboardEvent& event) {
    if (event.type == SDL_KEYDOWN) {
        Keys::pressed(event.keysym.sym, event.keysym.mod, event.repeat);
    } else if (keyListener) {
        guarded([&] { keyListener(SDL_GetKeyName(event.keysym.sym)); });
    }
}

void readWindow(const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) Touches::cancelAll();  // a release may come to another window
    Stage::fit();
}

void take(const SDL_Event& event) {
    if (event.type != SDL_TEXTINPUT) flushText();
    switch (event.type) {
        case SDL_QUIT:
            return Stage::quit();
        case SDL_WINDOWEVENT:
            return readWindow(event.window);
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            return Stage::renewCard();
        case SDL_APP_LOWMEMORY:
            return Stage::purge();
        case SDL_MOUSEMOTION:
            return readMouseMove(event.motion);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return readMouseButton(event.button);
        case SDL_MOUSEWHEEL:
            return readWheel(event.wheel);
        case SDL_FINGERMOTION:
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
            return readFinger(event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return readKey(event.key);
        case SDL_TEXTINPUT:
            typed += event.text.text;
            return;
        case SDL_TEXTEDITING:
            if (TextField::focus) TextField::focus->compose(event.edit.text);
            return;
        case SDL_TEXTEDITING_EXT:
            if (TextField::focus) TextField::focus->compose(event.editExt.text);
            return SDL_free(event.editExt.text);
        default:
            return;
    }
}
}  // namespace

void Input::read() {
    if (const auto* field = TextField::focus; field && !(field->onStage() && field->shows())) TextField::stopTyping();
    Touches::leaveHidden();
    for (SDL_Event event; SDL_PollEvent(&event);) take(event);
    flushText();
    flushMoves();
}

void Input::onKey(std::function<void(const std::string&)> listener) { keyListener = std::move(listener); }
