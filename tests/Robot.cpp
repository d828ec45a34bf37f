#include "Robot.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <filesystem>
#include <ranges>
#include <stdexcept>

#include "core/strings.h"
#include "core/tell.h"
#include "core/text.h"
#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Network.h"
#include "engine/SecondTap.h"
#include "engine/Sight.h"
#include "engine/Stage.h"
#include "engine/TextField.h"
#include "engine/Touches.h"
#include "game/connection/news.h"

namespace {
constexpr float frameSeconds = 1 / 30.f;

// Host names are looked up in another thread, which on a busy machine takes longer than a player would wait by the
// test's clock. So that clock stops meanwhile, but not for ever: some servers can't be reached.
double patience = 0;  // seconds
const Hears connecting([](const Awaited& what) {
    if (what.id == Awaited::connecting) patience = 5;
});
const Hears connected([](const Arrived& what) {
    if (what.id == Awaited::connecting) patience = 0;
});
void letConnect() {
    constexpr double moment = .001;
    for (; patience > 0; patience -= moment) Network::waitFor(moment);
}

Rect window() { return {0, 0, Stage::design().width, Stage::design().height}; }

// Texts are given as in the sources, and looked for in the language in use.
const Sight* seek(const Sights& seen, const std::string& path) {
    if (const auto* found = find(seen, path)) return found;
    std::string translated;
    for (const auto& part : split(path, "/")) translated += (translated.empty() ? "" : "/") + TEXT(part);
    return find(seen, translated);
}

std::string nameOf(const Node& node) {
    std::string name = node.name().empty() ? "something without a name" : node.name();
    for (const auto* on = node.parent(); on; on = on->parent())
        if (!on->name().empty()) name = on->name() + "/" + name;
    return name;
}

// Why what exists can't be seen.
std::string reason(const Node& node) {
    for (const auto* on = &node; on; on = on->parent())
        if (!on->visible()) return on == &node ? "it is hidden" : "it lies on " + nameOf(*on) + ", which is hidden";
    const auto area = node.toScene().bounds(node.box());
    if (area.width == 0 || area.height == 0) return "it has no size";
    for (const auto* on = node.parent(); on; on = on->parent())
        if (const auto* widget = dynamic_cast<const Widget*>(on);
            widget && widget->clips() && !area.meets(on->toScene().bounds(on->box())))
            return "it is scrolled out of sight";
    return "it is off the screen";
}

bool liesOn(const Node* node, const Node* on) {
    while (node && node != on) node = node->parent();
    return node;
}

// What takes a touch there before the node does; nothing if it gets it.
const Node* inTheWay(const Sights& seen, const Sight& wanted, Vec point) {
    const auto hit = Touches::under(Stage::scene(), point);
    if (hit.empty()) return nullptr;
    if (std::ranges::any_of(hit, [&](const auto& widget) { return liesOn(wanted.node, widget.get()); })) return nullptr;
    const auto front = std::ranges::find(seen, static_cast<Node*>(hit.front().get()), &Sight::node);
    return front < seen.begin() + (&wanted - seen.data()) ? hit.front().get() : nullptr;
}

// Where a finger can touch it, or what lies over it everywhere.
std::pair<Vec, const Node*> spotOn(const Sights& seen, const Sight& wanted) {
    const Node* obstacle = nullptr;
    for (const float y : {.5f, .25f, .75f})
        for (const float x : {.5f, .25f, .75f}) {
            const auto& area = wanted.area;
            const Vec point{area.x + x * area.width, area.y + y * area.height};
            const auto* here = inTheWay(seen, wanted, point);
            if (!here) return {point, nullptr};
            if (!obstacle) obstacle = here;
        }
    return {{}, obstacle};
}

void push(SDL_Event event) { SDL_PushEvent(&event); }

void touch(Uint32 type, int finger, Vec point) {
    const auto size = Stage::design();
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = point.x / size.width;
    event.tfinger.y = 1 - point.y / size.height;
    push(event);
}

void pressKey(SDL_Keycode code) {
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = code;
        push(event);
    }
}
}  // namespace

Robot::Robot() : fingers(2) {
    if (!Clock::stepped()) Clock::set(1'700'000'000);
}

Robot& Robot::did(const std::string& what) {
    diary.push_back(what);
    return *this;
}

void Robot::fail(const std::string& why) const {
    std::string story = why;
    for (const auto& step : diary | std::views::reverse | std::views::take(5)) story += "\n  after: " + step;
    const auto picture = std::filesystem::temp_directory_path() / "robot.png";
    Stage::capture(picture);
    throw std::runtime_error(story + "\n  the screen is in " + picture.string());
}

Vec Robot::aim(const std::string& name) const {
    const auto seen = look();
    const auto* wanted = seek(seen, name);
    if (!wanted) {
        const auto* unseen = search(Stage::scene(), name);
        fail(unseen ? "can't reach " + name + ": " + reason(*unseen) : "there is no " + name);
    }
    const auto [point, obstacle] = spotOn(seen, *wanted);
    if (obstacle) fail("can't reach " + name + ": " + nameOf(*obstacle) + " lies over it");
    return point;
}

bool Robot::reaches(const std::string& name) const {
    const auto seen = look();
    const auto* wanted = seek(seen, name);
    return wanted && !spotOn(seen, *wanted).second;
}

Robot& Robot::press(Vec point, int finger) {
    if (!window().contains(point)) fail("no finger reaches beyond the screen");
    fingers.at(finger) = point;
    touch(SDL_FINGERDOWN, finger, point);
    return *this;
}

Robot& Robot::move(Vec point, int finger) {
    fingers.at(finger) = point;
    touch(SDL_FINGERMOTION, finger, point);
    return *this;
}

Robot& Robot::release(int finger) {
    touch(SDL_FINGERUP, finger, fingers.at(finger));
    return *this;
}

// He has seen what he taps, so it is no second tap on what lay there before.
Robot& Robot::tap(const std::string& name) {
    while (SecondTap::isLost(aim(name))) frame();
    const Vec point = aim(name);
    did("tap " + name);
    return press(point).frame().release().frame();
}

Robot& Robot::tapAt(Vec point) {
    did("tap " + std::to_string(int(point.x)) + "," + std::to_string(int(point.y)));
    return press(point).frame().release().frame();
}

Robot& Robot::hold(const std::string& name, float seconds) {
    const Vec point = aim(name);
    did("hold " + name);
    return press(point).wait(seconds).release().frame();
}

Robot& Robot::drag(const std::string& name, Vec by, float seconds) {
    const Vec from = aim(name);
    did("drag " + name);
    return drag(from, from + by, seconds);
}

Robot& Robot::drag(Vec from, Vec to, float seconds) {
    press(from).frame();
    const int steps = std::max(1, int(std::lround(seconds / frameSeconds)));
    for (int i = 1; i <= steps; ++i) move(from + (to - from) * (float(i) / float(steps))).frame();
    return release().frame();
}

Robot& Robot::carry(Vec card, Vec to) { return press(card).wait(.8f).move(to).frame().release().wait(.6f); }

Robot& Robot::pinch(Vec middle, float apart, float then) {
    did("pinch");
    const auto side = [](float distance) { return Vec{distance / 2, 0}; };
    press(middle - side(apart), 0).press(middle + side(apart), 1).frame();
    for (int i = 1; i <= 6; ++i) {
        const auto now = side(apart + (then - apart) * float(i) / 6);
        move(middle - now, 0).move(middle + now, 1).frame();
    }
    return release(0).release(1).frame();
}

Robot& Robot::type(const std::string& text) {
    did("type " + text);
    if (!TextField::focus) fail("no text field was tapped");
    for (std::string_view rest = text; !rest.empty();) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        size_t length = std::min(rest.size(), sizeof event.text.text - 1);
        while (length < rest.size() && (rest[length] & 0xC0) == 0x80) --length;  // whole characters
        rest.copy(event.text.text, length);
        rest.remove_prefix(length);
        push(event);
    }
    return frame();
}

Robot& Robot::erase(int characters) {
    for (int i = 0; i < characters; ++i) pressKey(SDLK_BACKSPACE);
    return frame();
}

Robot& Robot::key(const std::string& name) {
    did("key " + name);
    pressKey(SDL_GetKeyFromName(name.c_str()));
    return frame();
}

Robot& Robot::wait(float seconds) {
    for (int left = std::max(1, int(std::lround(seconds / frameSeconds))); left > 0; --left) {
        letConnect();
        Clock::step(frameSeconds);
        const bool forHeartbeats = left % 15 == 0;                  // while minutes pass in an instant
        if (Http::busy() || forHeartbeats) Network::waitFor(.001);  // answers come over real sockets
        Stage::frame(frameSeconds);
    }
    return *this;
}

Robot& Robot::waitFor(const std::string& name, float atMost) {
    return waitUntil([&] { return sees(name); }, name, atMost);
}

Robot& Robot::waitUntil(const std::function<bool()>& holds, const std::string& what, float atMost) {
    did("wait for " + what);
    for (float waited = 0; !holds(); waited += frameSeconds) {
        if (waited > atMost) fail("waited in vain for " + what);
        Network::waitFor(.001);
        frame();
    }
    return *this;
}

bool Robot::sees(const std::string& name) const { return seek(look(), name); }

std::string Robot::read(const std::string& name) const { return wordsOn(widget(name)); }

Widget& Robot::widget(const std::string& name) const {
    const auto seen = look();
    const auto* found = seek(seen, name);
    auto* widget = found ? dynamic_cast<Widget*>(found->node) : nullptr;
    if (!widget) fail("no widget " + name + " can be seen");
    return *widget;
}

Robot& Robot::capture(const std::string& pngFile) {
    Stage::capture(pngFile);
    return *this;
}
