#pragma once
#include "ScrollView.h"

// Puts its items one after the other, from the top or the left; when one goes or hides, the rest close up.
class ListView : public Cloned<ListView, ScrollView> {
public:
    void setGap(float units);
    void arrange();  // after the size of an item has changed

protected:
    void contentChanged() override { arrange(); }

private:
    float gap = 0;
    bool arranging = false;
};
