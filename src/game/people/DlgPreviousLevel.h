#pragma once
#include "game/scene/Dlg.h"

// What the lord and his generals were before he was sent down, and will be again.
class DlgPreviousLevel : public Dlg {
public:
    DlgPreviousLevel() : Dlg("DlgPreviousLevel.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawLord();
    void drawGenerals();
};
