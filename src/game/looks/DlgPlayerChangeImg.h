#pragma once
#include "game/scene/Choice.h"
#include "game/scene/Dlg.h"

// Chooses how the player's lord looks.
class DlgPlayerChangeImg : public Dlg {
public:
    DlgPlayerChangeImg() : Dlg("DlgPlayerChangeImg.csb") {}
    static void open(const Screen& screen);  // asks which looks he has

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void choose(int figure);

    Choice worn;
};
