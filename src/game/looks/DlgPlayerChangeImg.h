#pragma once
#include "game/scene/Choice.h"
#include "game/scene/Dlg.h"
#include "game/store/records/looks.h"

// Chooses how the player's lord looks.
class DlgPlayerChangeImg : public Dlg {
public:
    static void open(const Screen& screen);  // asks which looks he has

    void onCreate() override;
    void onShow(const std::vector<FigureRecord>& won);

private:
    void draw();
    void choose(int figure);

    std::vector<FigureRecord> owned, figures;  // as the server told it, and as they are shown
    Choice worn;
};
