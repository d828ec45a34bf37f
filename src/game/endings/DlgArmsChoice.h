#pragma once
#include "game/guide/DlgGuide.h"

// Asks a player whose generals have no arm types yet whether the strategist should choose them all.
class DlgArmsChoice : public Dlg {
public:
    DlgArmsChoice() : Dlg("DlgArmsChoice.csb") {}
    void onCreate() override;
    void onShow();
    bool needBgClickClose() const override { return false; }

    static bool isDue();  // once, at the office where a general may lead several arms

private:
    void letHimChoose();
    void teach(DlgGuide::Arms chosen);
};
