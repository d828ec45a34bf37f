#pragma once
#include "game/scene/Dlg.h"

// The six orders of generals that a player can keep. They open one by one as he gains generals.
class DlgGeneralTeam : public Dlg {
public:
    DlgGeneralTeam() : Dlg("DlgGeneralTeam.csb") {}
    void onCreate() override;
    void onShow(Act then = {}) { closed = std::move(then); }
    void draw() override;

private:
    void edit(int number);
};
