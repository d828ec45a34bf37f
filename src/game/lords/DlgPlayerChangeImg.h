#pragma once
#include "game/scene/Dlg.h"

// A look that the player's lord can have.
struct FigureRecord {
    int figure = 0;   // 1 to 4 everybody has
    int state = 0;    // 1: it is worn
    int64_t ets = 0;  // when it ends; below 1 never
    RECORD(figure, state, ets)
};

// Chooses how the player's lord looks.
class DlgPlayerChangeImg : public Dlg {
public:
    static void open(const Screen& screen);  // asks which looks he has

    void onCreate() override;
    void onShow(const std::vector<FigureRecord>& won);

private:
    void draw();
    void choose(int figure);

    std::vector<FigureRecord> figures;
    int worn = 1, shown = 1;
};
