#pragma once
#include "game/scene/Choice.h"
#include "game/scene/Dlg.h"
#include "game/store/records/looks.h"

// The looks of cities that the player owns. In the lobby he chooses one.
class DlgPlayerChangeCity : public Dlg {
public:
    static void open(const Screen& screen);  // asks which ones he has

    void onCreate() override;
    void onShow(const std::vector<OutwardRecord>& owned);

private:
    void draw();
    std::vector<OutwardRecord> outwards;
    Choice worn;
};
