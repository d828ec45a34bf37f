#include "Appearance.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "core/strings.h"
#include "engine/CheckBox.h"
#include "engine/LoadingBar.h"
#include "engine/ScrollView.h"
#include "engine/Sight.h"
#include "engine/TextField.h"
#include "game/scene/DlgAlert.h"
#include "game/scene/DlgAlertYesNo.h"
#include "game/scene/SceneMain.h"

std::string nameOf(const Dlg& dialog) {
    const std::string mangled = typeid(dialog).name();
    return mangled.substr(mangled.find_first_not_of("0123456789"));
}

std::vector<const Dlg*> dialogsInSight() {
    std::vector<const Dlg*> open;
    for (const auto* dialog : the<SceneMain>().openDialogs()) open.push_back(dialog);
    for (const Dlg* alert : {static_cast<const Dlg*>(&the<DlgAlert>()), static_cast<const Dlg*>(&the<DlgAlertYesNo>())})
        if (alert->view && alert->view->parent()) open.push_back(alert);
    return open;
}

namespace {
// Not updated while open: what scouts saw, who was found, what is offered to this player alone, the contest's panels,
// what a thing is, and questions. What has changed since is asked for once they are answered.
const std::set<std::string> asOpened{"DlgScoutInfo", "DlgFriendFind",   "DlgActivity19",   "DlgAreaAct",   "DlgItemTip",
                                     "DlgAlert",     "DlgEmperorApply", "DlgEmperorReady", "DlgAlertYesNo"};

// Isn't compared: what somebody says now and then, dots and marks that disappear once the player has looked, and other
// lords' alliances, of which only the two allies are told.
bool isPassing(const Dlg& dialog, const Node& node) {
    for (const auto* on = &node; on; on = on->parent())
        if (on->name() == "pnl_boss") return true;
    return node.name() == "img_new" || node.name() == "img_allied" ||
           (node.name() == "img_tip" && nameOf(dialog) == "DlgFriends");
}

struct Place {
    const Dlg* dialog = nullptr;
    const ScrollView* list = nullptr;
    const Node* row = nullptr;
};

Place placeOf(const Node& node, const std::vector<const Dlg*>& open) {
    Place place;
    for (const auto* on = &node; on; on = on->parent()) {
        if (const auto* list = dynamic_cast<const ScrollView*>(on)) place.list = list;
        const auto* content = on->parent();
        if (content && dynamic_cast<const ScrollView*>(content->parent())) place.row = on;
        for (const auto* dialog : open)
            if (dialog->view.get() == on) place.dialog = dialog;
    }
    return place;
}

std::string textOf(Color color) {
    if (color == Color{}) return "";
    return " #" + std::to_string(color.r) + "," + std::to_string(color.g) + "," + std::to_string(color.b);
}

// With the tints of all its parents.
Color tintOf(const Node& node) {
    Color tint;
    for (const auto* on = &node; on; on = on->parent()) tint = tint * on->color();
    tint.a = 255;
    return tint;
}

std::string describe(const Node& node) {
    if (dynamic_cast<const TextField*>(&node)) return "";
    std::string text = wordsOn(node);
    if (const auto* label = dynamic_cast<const Label*>(&node); label && !text.empty())
        text += textOf(label->style().color);
    if (const auto* button = dynamic_cast<const Button*>(&node)) {
        text += " " + button->normalPicture();
        if (!button->bright()) text += " (dim)";
        if (!button->touchable()) text += " (can't be pressed)";
    } else if (const auto* image = dynamic_cast<const Image*>(&node)) {
        text += image->picture();
    }
    if (const auto* bar = dynamic_cast<const LoadingBar*>(&node))
        text += " " + std::to_string(std::lround(bar->percent())) + "%";
    if (const auto* box = dynamic_cast<const CheckBox*>(&node)) text += box->ticked() ? " (ticked)" : "";
    return text.empty() ? text : text + textOf(tintOf(node));
}

// From the top left, since lists grow below, to the anchor, which stays while the widget turns, pulses or counts.
std::string placeOn(const Node& node, const Node& on) {
    const auto ground = on.toScene().bounds(on.box());
    const auto size = node.size();
    const Vec point = node.toScene({node.anchor().x * size.width, node.anchor().y * size.height});
    const auto round = [](float distance) { return std::to_string(std::lround(distance / 4) * 4); };
    return round(point.x - ground.x) + "," + round(ground.y + ground.height - point.y);
}

std::string pointOf(const Node& node, const Node& on) { return node.name() + "@" + placeOn(node, on); }

// Numbers change.
bool isTitle(const std::string& words) {
    return std::ranges::any_of(words, [](unsigned char letter) { return letter >= 0x80; });
}

void findTitle(const Node& node, std::pair<float, std::string>& best) {
    if (!node.visible()) return;
    const auto area = node.toScene().bounds(node.box());
    const float distance = area.x - 2 * (area.y + area.height / 2);
    if (const auto words = wordsOn(node); isTitle(words) && (best.second.empty() || distance < best.first))
        best = {distance, words};
    for (const auto& child : node.children()) findTitle(*child, best);
}
}  // namespace

std::string titleOf(const Node& row) {
    std::pair<float, std::string> best;
    findTitle(row, best);
    return best.second;
}

namespace {
// Goods have only pictures, so they go by where they lie in the list.
std::string titleOrPlace(const Node& row) {
    const auto title = titleOf(row);
    return title.empty() ? "#" + placeOn(row, *row.parent()) : title;
}
}  // namespace

Appearance Appearance::now() {
    Appearance looks;
    const auto open = dialogsInSight();
    struct Row {
        std::string list, title;
        std::vector<std::pair<std::string, std::string>> all;
    };
    std::vector<std::pair<const Node*, Row>> rows;
    for (const auto& [node, area] : look()) {
        const auto [dialog, list, row] = placeOf(*node, open);
        if (!dialog || asOpened.contains(nameOf(*dialog)) || isPassing(*dialog, *node)) continue;
        const auto text = describe(*node);
        if (text.empty()) continue;
        if (!row) {
            looks.things[nameOf(*dialog) + " " + pointOf(*node, *dialog->view)] += text;
            continue;
        }
        if (rows.empty() || rows.back().first != row)
            rows.push_back({row, {nameOf(*dialog) + " " + list->name(), titleOrPlace(*row), {}}});
        auto& its = rows.back().second;
        its.all.emplace_back(pointOf(*node, *row), text);
        if (list->inner().height > list->height() + 1 || list->inner().width > list->width() + 1)
            looks.longLists.insert(its.list);
    }
    for (const auto& [node, row] : rows) {
        auto title = row.title;
        const auto place = [&] { return row.list + "[" + title + "]"; };
        while (looks.things.contains(place())) title += "'";
        looks.things[place()] = "a row";
        for (const auto& [point, text] : row.all) looks.things[place() + " " + point] += text;
    }
    return looks;
}

namespace {
std::string dialogOf(const std::string& place) { return place.substr(0, place.find(' ')); }

std::set<std::string> dialogsOf(const Appearance& looks) {
    std::set<std::string> dialogs;
    for (const auto& [place, thing] : looks.things) dialogs.insert(dialogOf(place));
    return dialogs;
}
}  // namespace

namespace {
// The same widget, slightly moved, as many buttons pulse.
bool isBeside(const std::string& place, const std::string& other) {
    const auto cut = place.rfind('@');
    if (cut == place.npos || place.compare(0, cut + 1, other, 0, cut + 1) != 0) return false;
    const auto one = splitToInt(place.substr(cut + 1)), two = splitToInt(other.substr(cut + 1));
    constexpr double little = 12;
    return one.size() == 2 && two.size() == 2 && std::abs(one[0] - two[0]) <= little &&
           std::abs(one[1] - two[1]) <= little;
}

bool hasBeside(const Appearance& looks, const std::string& place, const std::string& thing) {
    return std::ranges::any_of(
        looks.things, [&](const auto& entry) { return entry.second == thing && isBeside(place, entry.first); });
}
}  // namespace

std::map<std::string, std::string> differences(const Appearance& open, const Appearance& fresh) {
    const auto shown = dialogsOf(open), expected = dialogsOf(fresh);
    const auto counts = [&](const std::string& place) {
        if (!shown.contains(dialogOf(place)) || !expected.contains(dialogOf(place))) return false;
        const auto list = place.substr(0, place.find('['));
        return !open.longLists.contains(list) && !fresh.longLists.contains(list);
    };
    std::map<std::string, std::string> all;
    for (const auto& [place, thing] : open.things) {
        const auto found = fresh.things.find(place);
        if (hasBeside(fresh, place, thing)) continue;
        if (found == fresh.things.end() ? counts(place) : found->second != thing)
            all[place] = "shows " + thing + ", not " + (found == fresh.things.end() ? "nothing" : found->second);
    }
    for (const auto& [place, thing] : fresh.things)
        if (!open.things.contains(place) && counts(place) && !hasBeside(open, place, thing))
            all[place] = "lacks " + thing;
    return all;
}
