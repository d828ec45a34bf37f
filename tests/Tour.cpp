#include "Tour.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "engine/CheckBox.h"
#include "engine/Clock.h"
#include "engine/Network.h"
#include "engine/ScrollView.h"
#include "engine/Sight.h"
#include "engine/Stage.h"
#include "engine/TextField.h"
#include "engine/Touches.h"
#include "game/connection/GameSocket.h"
#include "game/scene/DlgAlert.h"
#include "game/scene/DlgAlertYesNo.h"
#include "game/scene/RetainPool.h"
#include "game/scene/SceneMain.h"
#include "manners.h"

namespace {
constexpr size_t deepest = 4;
constexpr int settling = 4;  // answers that the robot itself waits for, to be sure that all has come

std::string pathOf(const Node& node) {
    std::string path = node.name();
    for (const auto* on = node.parent(); on; on = on->parent())
        if (!on->name().empty()) path = on->name() + "/" + path;
    return path;
}

// The list's row that it lies on.
std::string rowOf(const Node& node) {
    const Node* row = nullptr;
    for (const auto* on = &node; on->parent(); on = on->parent())
        if (dynamic_cast<const ScrollView*>(on->parent()->parent())) row = on;
    return row ? titleOf(*row) : "";
}

Vec middle(const Rect& area) { return {area.x + area.width / 2, area.y + area.height / 2}; }

bool isInReach(const Sight& one) {
    return std::ranges::any_of(Touches::under(Stage::scene(), middle(one.area)),
                               [&](const auto& hit) { return hit.get() == one.node; });
}

bool isDoor(const Sight& one) {
    const auto* widget = dynamic_cast<const Widget*>(one.node);
    return widget && widget->touchable() && (widget->answers() || dynamic_cast<const CheckBox*>(widget)) &&
           isInReach(one);
}

const char* pictures() { return std::getenv("GAME_PICTURES"); }

// These lead back, or out of the game.
bool leadsAway(const std::string& name) {
    static const std::set<std::string> names{"panel",     "btn_close",  "btn_no",       "btn_cancel", "btn_back",
                                             "btn_lobby", "btn_logout", "btn_cityback", "btn_exit"};
    return names.contains(name);
}
}  // namespace

Tour::Tour(Player& player, std::string place, std::function<void()> start, Wanted wanted, Events events)
    : player(player),
      place(std::move(place)),
      start(std::move(start)),
      wanted(std::move(wanted)),
      events(pictures() ? Events{} : std::move(events)) {}

void Tour::take(size_t share, size_t of) {
    closeAll();
    seen.insert(shape());
    if (pictures()) takePicture();
    const auto first = doorsOn({});
    if (!share && !dialogsInSight().empty()) waitForEvents({});
    for (size_t i = 0; i < first.size(); ++i)
        if (i % of != share) tried.insert(keyOf(first[i]));  // also where another door shows them again
    for (size_t i = share; i < first.size(); i += of) press({}, first[i]);
    for (size_t next = 0; next < ahead.size(); ++next) visit(Stop(ahead[next]));
}

void Tour::visit(const Stop& stop) {
    const auto& way = stop.way;
    if (!go(way)) return;
    if (stop.lasts) waitForEvents(way);
    if (way.size() >= deepest || !go(way)) return;
    for (const auto& step : doorsOn(way)) press(way, step);
}

std::vector<Tour::Step> Tour::doorsOn(const Way& way) const {
    std::vector<Step> steps;
    for (const auto& [step, middle] : doors())
        if (const auto name = nameOf(step); !leadsAway(name) && wanted(name, way.size())) steps.push_back(step);
    return steps;
}

void Tour::waitForEvents(const Way& way) {
    for (const auto& [what, happen] : events) {
        auto& delivery = player.server().world.the<practice::Delivery>();
        const auto& manner = manners[++round % std::size(manners)];
        delivery = manner.delivery;
        here.reset();
        happen(round);
        pass(1.2f, .1f);
        delivery = {};
        rest();
        report(compare(Appearance::now(), way), nameOf(way) + ", " + what + ", told " + manner.name);
        if (!go(way)) return;
    }
}

void Tour::press(const Way& way, const Step& step) {
    const auto question = nameOf(step) == "btn_yes" ? nameOf(way) : "";  // each is about something else
    if (!tried.insert(keyOf(step) + question).second) return;
    if (!go(way)) return;
    const auto* view = the<SceneMain>().current_view;
    const auto before = dialogsInSight().size();
    const auto heard = the<GameSocket>().heard();
    if (!tap(step)) return;
    rest();
    if (the<SceneMain>().current_view != view) return;  // he has left
    const bool asked = the<GameSocket>().heard() > heard + settling;
    auto further = way;
    further.push_back(step);
    const bool opened = dialogsInSight().size() > before, isNew = seen.insert(shape()).second;
    if (pictures()) {
        if (isNew && takePicture()) ahead.push_back({further, false});
        return;
    }
    const auto open = Appearance::now();
    if (opened && !isNew) return;
    if (!opened && (agrees(open, way) || (asked && compare(open, way).empty()))) {
        if (isNew) ahead.push_back({way, false});  // a deed is done, and there are other doors now
        return;
    }
    const auto found = compare(open, further);
    if (isNew) ahead.push_back({further, found.empty() && !open.things.empty()});
    if (!opened) report(found, nameOf(further));
}

// One row of a list is enough.
std::string Tour::keyOf(const Step& step) { return step.path + (step.row.empty() ? std::to_string(step.number) : ""); }

bool Tour::agrees(const Appearance& open, const Way& way) {
    return go(way) && differences(open, Appearance::now()).empty();
}

bool Tour::go(const Way& way) {
    if (here == way) return true;
    closeAll();
    for (const auto& step : way) {
        if (!tap(step)) return false;
        rest();
    }
    here = way;
    return true;
}

bool Tour::tap(const Step& step) {
    const auto all = doors(nameOf(step));
    size_t before = 0;  // in the row
    const auto door = std::ranges::find_if(all, [&](const Door& door) {
        if (step.path.empty()) return door.step.row == step.row && before++ == step.number;
        if (door.step.path != step.path) return false;
        return step.row.empty() ? door.step.number == step.number : door.step.row == step.row;
    });
    if (door == all.end()) return false;
    here.reset();
    fillFields();
    player.tapAt(door->middle);
    return true;
}

// Most buttons beside a text field need a name in it.
void Tour::fillFields() {
    for (const auto& one : look()) {
        const auto* field = dynamic_cast<const TextField*>(one.node);
        if (!field || !field->text().empty() || !isInReach(one)) continue;
        player.tapAt(middle(one.area));
        if (TextField::focus) player.type("伯符");
    }
}

void Tour::closeAll() {
    for (Dlg* alert : {static_cast<Dlg*>(&the<DlgAlert>()), static_cast<Dlg*>(&the<DlgAlertYesNo>())}) alert->onClose();
    the<SceneMain>().closeAllDialog();
    the<RetainPool>().releaseRetainView();
    start();
    rest();
}

// What was asked for has come, and has moved to its place.
void Tour::rest() {
    player.settle();
    pass(.5f, .1f);
    for (const auto* dialog : dialogsInSight()) met.insert(::nameOf(*dialog));
}

// In fewer frames than the robot takes.
void Tour::pass(float seconds, float frame) {
    for (float passed = 0; passed < seconds; passed += frame) {
        Clock::step(frame);
        Network::waitFor(.001);
        Stage::frame(frame);
    }
}

std::string Tour::nameOf(const Step& step) { return step.path.substr(step.path.rfind('/') + 1); }

std::string Tour::nameOf(const Way& way) const {
    std::string name = place;
    for (const auto& step : way) name += " " + nameOf(step) + (step.number ? std::to_string(step.number) : "");
    return name;
}

bool Tour::takePicture() const {
    const auto open = dialogsInSight();
    const auto screen = std::hash<std::string>{}(shape()) % 10'000;
    const auto name = (open.empty() ? place : ::nameOf(*open.back())) + " " + std::to_string(screen) + ".png";
    std::filesystem::create_directories(pictures());
    const auto file = std::filesystem::path(pictures()) / name;
    if (std::filesystem::exists(file)) return false;
    Stage::capture(file);
    return true;
}

// All, or those whose buttons have that name. Rows that begin with the same words are told apart as in `Appearance`.
std::vector<Tour::Door> Tour::doors(const std::string& name) const {
    std::vector<Door> all;
    std::map<std::string, size_t> numbers;
    std::set<std::string> rows;
    const auto sights = look();
    for (const auto& one : sights) {
        if ((!name.empty() && one.node->name() != name) || !isDoor(one)) continue;
        const auto path = pathOf(*one.node);
        auto row = rowOf(*one.node);
        while (!row.empty() && !rows.insert(path + row).second) row += "'";
        all.push_back({{path, row, numbers[path]++}, middle(one.area)});
    }
    return all;
}

// Which dialogs are open, with which buttons. What is written on them makes no new screen.
std::string Tour::shape() const {
    std::set<std::string> parts;
    for (const auto* dialog : dialogsInSight()) parts.insert(::nameOf(*dialog));
    for (const auto& door : doors()) parts.insert(door.step.path);
    std::string shape;
    for (const auto& part : parts) shape += part + "\n";
    return shape;
}

void Tour::report(const Differences& found, const std::string& after) {
    for (const auto& [where, difference] : found) ADD_FAILURE() << after << "\n  " << where << "\n  " << difference;
}

// If the way ends early, as a door has gone, the dialogs that are open by then still have to agree.
Tour::Differences Tour::compare(const Appearance& open, const Way& way) {
    go(way);
    const auto fresh = Appearance::now();
    if (differences(open, fresh).empty()) return {};
    here.reset();
    pass(60, 1);
    auto restless = differences(fresh, Appearance::now());
    go(way);
    restless.merge(differences(fresh, Appearance::now()));
    const auto differs = [&](const Appearance& looks) {
        auto found = differences(open, looks);
        std::erase_if(found, [&](const auto& entry) {
            // Somebody speaks there every few minutes.
            return entry.first.find("cv_infos_world") != std::string::npos || restless.contains(entry.first);
        });
        return found;
    };
    const auto found = differs(fresh);
    if (found.empty()) return {};

    // The player may have chosen another row than a fresh dialog does, here or on the way.
    for (const auto& row : rowsIn(found))
        for (size_t before = way.size() + 1; before-- > 0;) {
            auto other = way;
            other.insert(other.begin() + long(before), row);
            if (go(other) && differs(Appearance::now()).empty()) return {};
        }
    // What he looks at may stand a few pages further by now.
    constexpr size_t near = 3;
    for (auto further = way; !way.empty() && further.size() < way.size() + near;) {
        further.push_back(way.back());
        if (go(further) && differs(Appearance::now()).empty()) return {};
    }
    return found;
}

// The first doors of each row that differs: a button on it may open something else than the row itself.
std::vector<Tour::Step> Tour::rowsIn(const Differences& found) {
    constexpr size_t enough = 12;
    std::vector<Step> rows;
    for (const auto& [where, difference] : found) {
        const auto begin = where.find('['), end = where.find(']');
        if (end == where.npos || where[begin + 1] == '#' || rows.size() == enough) continue;
        const auto row = where.substr(begin + 1, end - begin - 1);
        if (std::ranges::find(rows, row, &Step::row) != rows.end()) continue;
        for (const size_t number : {0, 1}) rows.push_back({"", row, number});
    }
    return rows;
}
