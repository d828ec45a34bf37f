#pragma once
#include "game/scene/Dlg.h"

// The camps of a room, the player's own first, and his way out of it.
class DlgInfluence : public Dlg {
public:
    DlgInfluence() : Dlg("DlgInfluence.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawCamp(const Ui& row, int64_t camp, int cities);
};
