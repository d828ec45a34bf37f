#pragma once
#include "game/scene/Dlg.h"

// Heals the wounded of a city at once, with cards or gold.
class DlgUseMSHC : public Dlg {
public:
    static void open(int cid);  // while nobody is wounded, the rules

    void onCreate() override;
    void onShow(int cid);
    bool showsCities() const override { return true; }

private:
    void drawWounded(int wounded, int64_t healingSince);
    void drawCards();
    void useCard();
    void heal(int payment);
    void floatNumber();

    int cid = 0;
};
