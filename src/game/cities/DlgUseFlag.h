#pragma once
#include <set>

#include "game/scene/Dlg.h"

// Plants war flags on the player's cities, several at a time.
class DlgUseFlag : public Dlg {
public:
    DlgUseFlag() : Dlg("DlgUseFlag.csb") {}
    static void open(const Screen& from);

    void onCreate() override;
    void onShow();
    void draw() override;
    bool showsCities() const override { return true; }

private:
    void drawHeld();
    void choose(int cid);
    void plant();

    std::set<int> chosen;
};
