#pragma once
#include "generals.h"

// On the card of somebody who has no soldiers yet: how many he could lead.
inline void drawMostTroops(const Ui& card, int atMost) {
    drawTroops(card, atMost, atMost);
    card.label("Text_troops").setText(std::to_string(atMost));
}
