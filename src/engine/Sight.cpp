#include "Sight.h"

#include <algorithm>
#include <ranges>

#include "Button.h"
#include "RichText.h"
#include "ScrollView.h"
#include "Stage.h"
#include "TextField.h"

namespace {
// All visible nodes, the foremost first, but the rows of a list in reading order.
void look(Node& node, Rect through, Sights& seen) {
    if (!node.visible()) return;
    const auto area = overlap(node.toScene().bounds(node.box()), through);
    const auto* widget = dynamic_cast<const Widget*>(&node);
    if (widget && widget->clips()) through = area;

    const bool list = dynamic_cast<const ScrollView*>(node.parent());
    std::vector<Node*> children;
    for (const auto& child : node.children()) children.push_back(child.get());
    if (!list) std::ranges::reverse(children);
    const auto behind = std::ranges::stable_partition(children, [](Node* child) { return child->order() >= 0; });

    for (auto* child : std::ranges::subrange(children.begin(), behind.begin())) look(*child, through, seen);
    if (area.width > 0 && area.height > 0) seen.push_back({&node, area});
    for (auto* child : behind) look(*child, through, seen);
}
}  // namespace

Sights look() {
    Sights seen;
    look(Stage::scene(), {0, 0, Stage::design().width, Stage::design().height}, seen);
    return seen;
}

std::string wordsOn(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return label->text();
    if (const auto* button = dynamic_cast<const Button*>(&node)) return button->caption();
    if (const auto* text = dynamic_cast<const RichText*>(&node)) return text->text();
    if (const auto* field = dynamic_cast<const TextField*>(&node)) return field->text();
    return {};
}

namespace {
bool matches(const Node& node, std::string_view path) {
    const auto cut = path.rfind('/');
    const auto last = path.substr(cut == path.npos ? 0 : cut + 1);
    if (node.name() != last && wordsOn(node) != last) return false;
    if (cut == path.npos) return true;
    for (const auto* on = node.parent(); on; on = on->parent())
        if (matches(*on, path.substr(0, cut))) return true;
    return false;
}
}  // namespace

Node* search(Node& node, std::string_view path) {
    if (matches(node, path)) return &node;
    for (const auto& child : node.children())
        if (auto* found = search(*child, path)) return found;
    return nullptr;
}

const Sight* find(const Sights& seen, std::string_view path) {
    const auto found = std::ranges::find_if(seen, [&](const Sight& sight) { return matches(*sight.node, path); });
    return found == seen.end() ? nullptr : &*found;
}
