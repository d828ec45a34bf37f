#pragma once
#include "game/scene/Dlg.h"

// The player declares whether he is a minor.
class DlgChargeinJp : public Dlg {
public:
    void onCreate() override;
    void onShow();

private:
    void choose(int type);
    void draw();

    int chosen = 0, declared = 0;
};
