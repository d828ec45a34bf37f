#pragma once
#include "game/scene/Dlg.h"

struct Ware;

// The stranger's tent.
class DlgShopMystery : public Dlg {
public:
    DlgShopMystery() : Dlg("DlgShopMystery.csb") {}
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void restock();
    void buy(int place, const Ware& ware);

    bool restocking = false;
};
