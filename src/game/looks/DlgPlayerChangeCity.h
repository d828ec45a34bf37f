#pragma once
#include "game/scene/Choice.h"
#include "game/scene/Dlg.h"

// The looks of cities that the player owns. In the lobby he chooses one.
class DlgPlayerChangeCity : public Dlg {
public:
    DlgPlayerChangeCity() : Dlg("DlgPlayerChangeCity.csb") {}
    static void open(const Screen& screen);  // asks which ones he has

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    Choice worn;
};
