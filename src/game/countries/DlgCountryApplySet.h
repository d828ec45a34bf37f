#pragma once
#include "game/scene/Dlg.h"

// Whom a country takes in.
class DlgCountryApplySet : public Dlg {
public:
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void save();

    int office = 0, level = 0;
};
