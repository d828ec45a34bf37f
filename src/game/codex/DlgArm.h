#pragma once
#include "game/scene/Dlg.h"

// What there is to know of each kind of soldiers.
class DlgArm : public Dlg {
public:
    void onCreate() override;
    void onShow(Act closed = {});
    void onClose() override;

private:
    void choose(int category);

    int shown = 0;
    Act closed;
};
