#pragma once
#include "core/Ui.h"

// A button that shows and hides a panel, such as the rules of an event. A tap on the panel hides it, too.
inline void unfold(const Ui& ui, const std::string& button, const std::string& name) {
    auto& panel = ui[name];
    ui.on(button, [&panel] { panel.setVisible(!panel.visible()); });
    ui.on(name, [&panel] { panel.hide(); });
}
