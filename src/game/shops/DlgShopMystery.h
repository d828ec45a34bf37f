#pragma once
#include "game/scene/Dlg.h"
#include "wares.h"

// A stranger's tent that stands only for a while.
struct MysteryShopRecord {
    struct Shelf {
        std::string equip;
        RECORD(equip)
    } info;
    int64_t ets = 0;  // when he leaves
    RECORD(info, ets)
};

class DlgShopMystery : public Dlg {
public:
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow(const MysteryShopRecord& shop);

private:
    void draw();
    void redraw();
    void buy(const Ware& ware);

    std::vector<Ware> wares;
    bool redrawing = false;
};
