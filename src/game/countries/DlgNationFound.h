#pragma once
#include "game/scene/Dlg.h"

// Asks once more before a country is founded or inherited.
class DlgNationFound : public Dlg {
public:
    enum Way { founding, inheriting };

    DlgNationFound() : Dlg("DlgNationFound.csb") {}
    void onCreate() override;
    void onShow(Way way);
    void draw() override;

private:
    void inherit();

    Way way = founding;
};
