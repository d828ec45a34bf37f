#pragma once
#include "game/guide/DlgGuide.h"

// Whose generals had no arms of their own yet lets the strategist choose them all, or will choose them himself.
class DlgArmsChoice : public Dlg {
public:
    void onCreate() override;
    void onShow();
    bool needBgClickClose() const override { return false; }

    static bool isDue();  // once, at the office where a general may lead several arms

private:
    void letHimChoose();
    void teach(DlgGuide::Arms chosen);
};
