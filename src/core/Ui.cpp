#include "Ui.h"

#include <stdexcept>

namespace {
// Depth first.
Node* search(const Node& node, const std::string& name, bool inLists) {
    if (!inLists && dynamic_cast<const ScrollView*>(&node)) return nullptr;
    for (const auto& child : node.children()) {
        if (child->name() == name) return child.get();
        if (auto* found = search(*child, name, inLists)) return found;
    }
    return nullptr;
}
}  // namespace

Node* Ui::find(Node& tree, const std::string& name) const {
    auto& place = known[name];
    if (const auto before = place.lock()) return before.get();
    auto* found = tree.name() == name ? &tree : search(tree, name, false);
    if (!found) found = search(tree, name, true);  // the rows of a list may be called as something beside it
    if (found) place = found->weak_from_this();
    return found;
}

bool Ui::has(const std::string& name) const {
    const auto tree = root.lock();
    return tree && find(*tree, name);
}

void Ui::fail(const std::string& name) { throw std::runtime_error("no widget " + name + " of that kind"); }
