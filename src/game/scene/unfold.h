#pragma once
#include "core/Ui.h"
#include "engine/ListView.h"

// Each language needs another height for its rules.
inline void fitToRules(Widget& panel) {
    auto* rules = dynamic_cast<ListView*>(panel.child("list_rules"));
    if (!rules) return;
    const float around = panel.height() - rules->height();
    rules->setSize({rules->width(), 0});  // what is in it is never lower than a list
    rules->arrange();
    panel.setSize({panel.width(), rules->inner().height + around});
    panel.layOut();
    rules->arrange();
}

// A button that shows and hides a panel, such as the rules of an event. A tap on the panel hides it, too.
inline void unfold(const Ui& ui, const std::string& button, const std::string& name) {
    auto& panel = ui[name];
    ui.on(button, [&panel] {
        fitToRules(panel);
        panel.setVisible(!panel.visible());
    });
    ui.on(name, [&panel] { panel.hide(); });
}
