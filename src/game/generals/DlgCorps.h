#pragma once
#include "game/scene/Dlg.h"

// Chooses a general's next lieutenant.
class DlgCorps : public Dlg {
public:
    DlgCorps() : Dlg("DlgCorps.csb") {}
    void onShow(int lord, Act closed);
    void draw() override;

private:
    void drawRecommended();
    void drawAll();
    void choose(int gid);

    int lord = 0;
    bool chosen = false;
};
