#pragma once
#include "game/scene/Dlg.h"

// Asks how many of an item are to be used at once.
class DlgBagBatche : public Dlg {
public:
    DlgBagBatche() : Dlg("DlgBagBatche.csb") {}
    void onCreate() override;
    void onShow(int itemid);
    void draw() override;

private:
    void step(int64_t to);  // the count of the buttons, whatever has been typed
    void confirm();
    int64_t owned() const;

    int item = 0;
    int64_t count = 1;
};
