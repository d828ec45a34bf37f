#pragma once
#include "game/scene/Dlg.h"

// The name of a new country.
class DlgNationName : public Dlg {
public:
    DlgNationName() : Dlg("DlgNationName.csb") {}
    void onCreate() override;
    void onShow() {}  // what was typed stays

private:
    void found();
};
