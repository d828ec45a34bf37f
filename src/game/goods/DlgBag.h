#pragma once
#include "BagChests.h"
#include "BagItems.h"
#include "BagPieces.h"

// What the player owns: items, equipment that nobody wears, and the chests for victories.
class DlgBag : public Dlg {
public:
    DlgBag() : Dlg("DlgBag.csb") {}
    void onCreate() override;
    void onShow();

private:
    void turnTo(BagPage& next, const std::string& button);
    void draw() override;

    BagItems items{*this};
    BagPieces pieces{*this};
    BagChests chests{*this};
    BagPage* page = &items;
};
