#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/items.h"

// How the landlady takes a gift.
struct GiftThanks {
    int love = 0;    // her favour from now on
    int index = 0;   // 1: she likes it twice as much
    int itemid = 0;  // her favourite
    RECORD(love, index, itemid)

    int given = 0;
    bool isFavourite() const { return index == 1 && itemid == given; }
};

std::vector<ItemStack> ownGifts();  // that she would take

// Gives the landlady of the black market something.
class DlgBlackMarketSendGift : public Dlg {
public:
    using Given = std::function<void(const GiftThanks& thanks)>;

    DlgBlackMarketSendGift() : Dlg("DlgBlackMarketSendGift.csb") {}
    void onCreate() override;
    void onShow(Given given);
    void draw() override;

private:
    void send();

    int chosen = 0;
    Given tellLandlady;
};
