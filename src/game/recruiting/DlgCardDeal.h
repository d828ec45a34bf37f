#pragma once
#include <deque>

#include "DealtCard.h"
#include "game/scene/Dlg.h"
#include "game/scene/rewards.h"

struct CardsDealt {};  // and nothing covers the screen any more

// Deals the cards of all generals that are won: they turn over, the souls of those who were there already fly to
// their count, and each new one is presented until a tap. It lies above all dialogs and needs none of them; what is won
// meanwhile is dealt next. The store has all of it before the first card is on the table.
class DlgCardDeal : public Dlg {
public:
    DlgCardDeal() : Dlg("DlgCardDeal.csb", false) {}
    void onCreate() override;
    void onShow() { deal(); }
    void onClose() override;
    bool needBgClickClose() const override { return false; }

    void add(const Rewards& cards);

private:
    void deal();
    float layOut(int index);  // the seconds until it lies there
    void turn();
    void sendSouls();
    void flySoul(const DealtCard& card);
    void drawSouls() const;
    void present();
    void drawInfo(const DealtCard& card) const;
    void dismiss();
    void finish();

    void after(float seconds, Act act) const;
    Node& table() const { return ui["pnl_cards"]; }

    std::deque<Rewards> waiting;  // a deal each
    std::vector<DealtCard> cards;
    std::vector<const DealtCard*> toPresent;  // the next one last
    bool canGoOn = false;                     // one is presented, and a tap sends him off
    int64_t comingSouls = 0;                  // of all who are still to turn into them
};
