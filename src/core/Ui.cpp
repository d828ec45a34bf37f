#include "Ui.h"

#include <stdexcept>

namespace {
// Depth first; what hangs on something that is no widget has no name here.
Node* search(const Node& node, const std::string& name) {
    for (const auto& child : node.children()) {
        if (child->name() == name) return child.get();
        if (!dynamic_cast<Widget*>(child.get())) continue;
        if (auto* found = search(*child, name)) return found;
    }
    return nullptr;
}
}  // namespace

Node* Ui::find(Node& tree, const std::string& name) const {
    auto& place = known[name];
    if (const auto before = place.lock()) return before.get();
    auto* found = tree.name() == name ? &tree : search(tree, name);
    if (found) place = found->weak_from_this();
    return found;
}

bool Ui::has(const std::string& name) const {
    const auto tree = root.lock();
    return tree && find(*tree, name);
}

void Ui::fail(const std::string& name) { throw std::runtime_error("no widget " + name + " of that kind"); }
