#pragma once
#include "game/scene/Dlg.h"

// Offers a gift that comes with a certain package of gold, if it is bought in time.
class DlgChargeGift : public Dlg {
public:
    DlgChargeGift() : Dlg("DlgChargeGift.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;
};
