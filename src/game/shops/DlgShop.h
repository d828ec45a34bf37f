#pragma once
#include "KeptShop.h"

struct Ware;

// The shop of equipment and contracts.
class DlgShop : public KeptShop {
public:
    DlgShop() : KeptShop("DlgShop.csb") {}
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawIntimacy();
    void drawCooldown() const;

    void askToRestock();
    void restock();
    void askToClear();
    void clearCooldown() const;
    void buy(int place, const Ware& ware);
    void order(int place, const Ware& ware);

    bool restocking = false;
};
