#pragma once
#include "BagPage.h"

// The items of the bag: those that last, then those that expire.
class BagItems : public BagPage {
public:
    using BagPage::BagPage;

    void open() override;
    void draw() override;
    void use() override;

private:
    struct Stack {
        int itemid = 0;
        int64_t amount = 0;
        int64_t id = 0, ts = 0;  // only of one that expires
    };
    static std::vector<Stack> stacks();

    void drawCell(const Ui& cell, const Stack& stack);
    void drawChosen() const;
    void choose(const Stack& stack);

    Stack chosen;
};
