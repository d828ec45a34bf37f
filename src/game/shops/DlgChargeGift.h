#pragma once
#include "game/scene/Dlg.h"

// The gift for whoever buys a certain package of gold in time.
class DlgChargeGift : public Dlg {
public:
    void onCreate() override;
    void onShow() {}
    void draw() override;
};
