#pragma once
#include "core/Ui.h"

// One side in a corner of the screen: who fights, how many soldiers are left to it, and what helps them.
class SidePanel {
public:
    enum Content { closed, combos, treasures };

    SidePanel(const Ui& ui, const std::string& side);  // "atk" or "def"

    void setName(const std::string& name) { ui.label("lb_uname").setText(name); }
    std::string name() const { return ui.label("lb_uname").text(); }
    void join(int64_t soldiers);  // one more unit
    void lose(int64_t soldiers);
    int64_t soldiers() const { return left; }

    void setCombos(const std::vector<int>& ids);  // of `cfg_combo`
    void setTreasures(const std::vector<int>& itemids);
    void toggle(Content content) { show(shown == content ? closed : content); }
    void show(Content content);

private:
    void drawSoldiers();
    void drawButtons();
    void drawList();

    Ui ui;
    std::string side;
    int64_t left = 0, most = 0;
    std::vector<int> comboIds, treasureIds;
    Content shown = closed;
};
