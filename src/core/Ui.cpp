#include "Ui.h"

#include <stdexcept>

namespace {
// The root itself, then its widgets depth first; what hangs on a plain node isn't part of the layout's names.
Node* search(Node& node, const std::string& name) {
    if (node.name() == name) return &node;
    for (const auto& child : node.children())
        if (auto* found = dynamic_cast<Widget*>(child.get()) ? search(*child, name) : nullptr) return found;
    return nullptr;
}
}  // namespace

Node* Ui::find(Node& tree, const std::string& name) const {
    auto& place = known[name];
    if (const auto before = place.lock()) return before.get();
    auto* found = search(tree, name);
    if (found) place = found->weak_from_this();
    return found;
}

bool Ui::has(const std::string& name) const {
    const auto tree = root.lock();
    return tree && find(*tree, name);
}

void Ui::fail(const std::string& name) { throw std::runtime_error("no widget " + name + " of that kind"); }
