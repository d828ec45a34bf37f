#pragma once
#include "game/scene/Dlg.h"

// Offers a gift that comes with a certain package of gold, if it is bought in time.
class DlgChargeGift : public Dlg {
public:
    void onCreate() override;
    void onShow() {}
    void draw() override;
};
