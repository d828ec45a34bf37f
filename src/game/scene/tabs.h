#pragma once
#include <vector>

#include "core/Ui.h"

// A button and its panel. One tab of a row is chosen, and its panel alone shows.
struct Tab {
    std::string button, panel;
    int chosen, other;  // the button's pictures, by number
};

void chooseTab(const Ui& ui, const std::vector<Tab>& tabs, const std::string& button);

// The same with pictures of their own: "resources/countries/task.png", chosen "resources/countries/task_1.png".
struct NamedTab {
    std::string button, panel, look;
};
void chooseTab(const Ui& ui, const std::vector<NamedTab>& tabs, const std::string& button);
