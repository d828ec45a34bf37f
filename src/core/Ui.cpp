#include "Ui.h"

#include <stdexcept>
#include <typeinfo>

#include "engine/CheckBox.h"
#include "engine/DigitLabel.h"
#include "engine/ListView.h"
#include "engine/Slider.h"
#include "listeners.h"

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
    if (!found) found = search(tree, name, true);  // the rows of a list may have the same names as widgets beside it
    if (found) place = found->weak_from_this();
    return found;
}

bool Ui::has(const std::string& name) const {
    const auto tree = root.lock();
    return tree && find(*tree, name);
}

void Ui::on(const std::string& widget, std::function<void()> tapped) const {
    addClickEventListener(get(widget), std::move(tapped));
}

template <class Kind>
Kind& Ui::get(const std::string& name) const {
    const auto tree = root.lock();
    if (!tree) return nobody<Kind>(name);
    if (auto* found = dynamic_cast<Kind*>(find(*tree, name))) return *found;
    throw std::runtime_error("no widget " + name + " of that kind");
}

template <class Kind>
Kind& Ui::nobody(const std::string& name) const {
    auto& unseen = nobodies[name + typeid(Kind).name()];
    if (!unseen) unseen = make<Kind>();
    return static_cast<Kind&>(*unseen);
}

template Node& Ui::get(const std::string& name) const;
template Widget& Ui::get(const std::string& name) const;
template Label& Ui::get(const std::string& name) const;
template DigitLabel& Ui::get(const std::string& name) const;
template Image& Ui::get(const std::string& name) const;
template Button& Ui::get(const std::string& name) const;
template CheckBox& Ui::get(const std::string& name) const;
template Panel& Ui::get(const std::string& name) const;
template ScrollView& Ui::get(const std::string& name) const;
template ListView& Ui::get(const std::string& name) const;
template TextField& Ui::get(const std::string& name) const;
template LoadingBar& Ui::get(const std::string& name) const;
template Slider& Ui::get(const std::string& name) const;
