#pragma once
#include <unordered_map>

#include "engine/Button.h"
#include "engine/LoadingBar.h"
#include "engine/Panel.h"
#include "engine/RichText.h"
#include "engine/ScrollView.h"
#include "engine/TextField.h"

// Finds the widgets of one layout by name, each on its first use. A name that isn't there is an error.
// A late answer may still use a screen whose layout is gone: it gets widgets that nobody sees.
class Ui {
public:
    Ui() = default;
    explicit Ui(Node& root) : root(root.weak_from_this()) {}

    template <class Kind = Widget>
    Kind& get(const std::string& name) const;  // Ui.cpp lists the kinds
    bool has(const std::string& name) const;

    // What a tap on a widget does; its sound follows. A list around it still scrolls.
    void on(const std::string& widget, std::function<void()> tapped) const;

    Widget& operator[](const std::string& name) const { return get(name); }
    Label& label(const std::string& name) const { return get<Label>(name); }
    Image& image(const std::string& name) const { return get<Image>(name); }
    Button& button(const std::string& name) const { return get<Button>(name); }
    Panel& panel(const std::string& name) const { return get<Panel>(name); }
    ScrollView& scroll(const std::string& name) const { return get<ScrollView>(name); }
    TextField& field(const std::string& name) const { return get<TextField>(name); }
    LoadingBar& bar(const std::string& name) const { return get<LoadingBar>(name); }

private:
    Node* find(Node& tree, const std::string& name) const;
    template <class Kind>
    Kind& nobody(const std::string& name) const;

    std::weak_ptr<Node> root;
    mutable std::unordered_map<std::string, std::weak_ptr<Node>> known;
    mutable std::unordered_map<std::string, Ref<Node>> nobodies;
};
