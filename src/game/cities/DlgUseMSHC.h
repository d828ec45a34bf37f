#pragma once
#include "game/scene/Dlg.h"
#include "game/store/formulas/tactics.h"

struct RoomCityRecord;

// Heals the wounded of a city at once, with cards or gold.
class DlgUseMSHC : public Dlg {
public:
    static void open(int cid);  // while nobody is wounded, the rules

    void onCreate() override;
    void onShow(int cid);
    bool showsCities() const override { return true; }

private:
    using Payment = tactics::Payment;

    void drawWounded(int wounded, int64_t healingSince);
    void drawCards();
    void useCard();
    void heal(Payment payment);
    void drawHealed(const RoomCityRecord& left);  // its soldiers times 100
    void floatNumber();

    int cid = 0;
};
