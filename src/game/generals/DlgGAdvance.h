#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"

// A general rises by a star: what it costs, and what he is worth then.
class DlgGAdvance : public Dlg {
public:
    DlgGAdvance() : Dlg("DlgGAdvance.csb") {}
    void onCreate() override;
    void onShow(int shown) { gid = shown; }
    void draw() override;

private:
    const GeneralRecord& general() const;
    void drawWorth();
    void drawPrice();
    void advance();

    int gid = 0;
};
