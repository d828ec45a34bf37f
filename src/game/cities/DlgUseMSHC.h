#pragma once
#include "game/scene/Dlg.h"
#include "game/store/formulas/tactics.h"

// Heals the wounded of a city at once, with cards or gold.
class DlgUseMSHC : public Dlg {
public:
    DlgUseMSHC() : Dlg("DlgUseMSHC.csb") {}
    static void open(int cid);  // shows the rules while nobody is wounded

    void onCreate() override;
    void onShow(int cid);
    void draw() override;
    bool showsCities() const override { return true; }

private:
    using Payment = tactics::Payment;

    void drawWounded();
    void drawCards();
    void useCard();
    void heal(Payment payment);
    void floatNumber();

    int cid = 0;
};
