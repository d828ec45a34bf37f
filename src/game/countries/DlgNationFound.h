#pragma once
#include "game/scene/Dlg.h"

// Asks once more before a country is founded or inherited.
class DlgNationFound : public Dlg {
public:
    DlgNationFound() : Dlg("DlgNationFound.csb") {}
    enum Way { founding, inheriting };

    void onCreate() override;
    void onShow(Way way);
    void draw() override;

private:
    void inherit();

    Way way = founding;
};
