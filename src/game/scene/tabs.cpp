#include "tabs.h"

#include "core/pictures.h"

void chooseTab(const Ui& ui, const std::vector<Tab>& tabs, const std::string& button) {
    for (const auto& tab : tabs) {
        const bool chosen = tab.button == button;
        ui[tab.panel].setVisible(chosen);
        setButtonPicture(ui.button(tab.button), chosen ? tab.chosen : tab.other);
    }
}

void chooseTab(const Ui& ui, const std::vector<NamedTab>& tabs, const std::string& button) {
    for (const auto& tab : tabs) {
        const bool chosen = tab.button == button;
        ui[tab.panel].setVisible(chosen);
        ui.button(tab.button).setPictures("resources/" + tab.look + (chosen ? "_1.png" : ".png"));
    }
}
