#pragma once
#include <array>

#include "core/Ui.h"

struct GeneralRecord;

// The soldiers of the generals who stand in a city, on its two drill grounds. While there are wounded, their tent takes
// up the second one.
class Garrison {
public:
    void create(Widget& yard, Node& signs);
    void draw(int cid);

private:
    struct Squad {
        Node* soldiers = nullptr;
        Widget* sign = nullptr;
        int model = 0;
    };
    void drawSoldiers(Squad& squad, int number, int model);
    void drawSign(Squad& squad, int number, const GeneralRecord& general);

    Ui ui;
    Node *yard = nullptr, *signs = nullptr;
    std::array<Squad, 12> squads;
};
