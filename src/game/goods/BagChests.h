#pragma once
#include <array>

#include "BagPage.h"
#include "game/store/records/VictoryChestRecord.h"
#include "game/store/rewards.h"

// The four slots for victory chests. Held for a moment a chest can be moved, which changes the order of opening.
class BagChests : public BagPage {
public:
    using BagPage::BagPage;

    void create() override;
    void open() override;
    void draw() override;
    void use() override;  // opens the first chest

private:
    void drawSlot(int slot);
    void drawChosen();
    void drawTime();
    void eachSecond();
    void choose(int slot);

    bool swap(int from, int to);
    void askToDiscard() const;
    void opened(const VictoryChestRecord& chest, const Rewards& contents);
    void fly(const Rewards& contents);

    std::array<Ref<Widget>, 4> slots;
    std::function<void(Widget& card, int slot)> movable;
    int chosen = 0;        // counted from 0
    int64_t counting = 0;  // the chosen chest while it isn't ready
};
