#pragma once
#include "game/scene/Dlg.h"
#include "game/store/formulas/tactics.h"

struct CfgTactics;

// What tactic cards or gold can help with.
struct Haste {
    int tactic = 0;  // of `ConfigTactics`
    int64_t id = 0;  // of the march, or of the city that it is for
    // How much of it there is whenever it is asked: copper or food that is needed, seconds of a march or a work.
    std::function<int64_t()> amount = [] { return 1; };
};

// Spends tactic cards or gold on what is short or takes long. Once nothing is left to help with, it closes:
// `showDialog<DlgUseItem>(Haste{ConfigTactics::XJJS, id})`.
class DlgUseItem : public Dlg {
public:
    DlgUseItem() : Dlg("DlgUseItem.csb") {}
    void onCreate() override;
    // The server's answer goes to `done`, whatever is shown by then.
    void onShow(const Haste& haste, Answered done = {});
    void draw() override;
    bool showsCities() const override { return true; }

private:
    using Payment = tactics::Payment;

    const CfgTactics& tactic() const;
    int64_t held() const;  // of what is short
    bool isOver() const;
    int cardsNeeded() const;
    int64_t goldNeeded() const;

    void drawQuestion();
    void useCards();
    void pay(Payment payment);
    Json callFor(Payment payment) const;

    Haste haste;
    Answered done;
    bool paying = false;  // whatever with, only once
};
