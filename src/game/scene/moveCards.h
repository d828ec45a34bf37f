#pragma once
#include <limits>

#include "engine/Widget.h"

// Cards that change their places by touch alone. Held for a moment a card is lifted and follows the finger; near the
// border of its list the list moves on. Let go over another place, the two change places, or it glides back. A finger
// that moves earlier scrolls, a short touch taps; buttons on a card stay buttons.
//
//     const auto place = moveCards({
//         .at = [this](int i) { return i < int(gids.size()) ? gids[i] : 0; },
//         .swap = [this](int from, int to) { std::swap(gids[from], gids[to]); draw(); return true; },
//         .tapped = [this](int i) { the<SceneMain>().showDialog<DlginfoGeneral>(gids[i]); },
//     });
//     fillList(list, "DlgTroopsItem.csb", count, [=, this](const Ui& row, int i) {
//         drawGeneral(row, general(i));
//         place(row["pnl_node"], i);  // at every drawing, empty places too; outside a list it works the same
//     });
struct CardMoves {
    // The id at this place; 0 is none. If it changes while the card is held, the card is dropped.
    std::function<int(int place)> at;
    // Takes the change over and draws it at once, or tells the player why not and returns false.
    std::function<bool(int from, int to)> swap;
    std::function<void(int place)> tapped = {};
    // A card let go beside all places goes to the nearest, behind or below all cards of a list to the last. Farther
    // away than this, `to` is `nowhere`.
    float reach = std::numeric_limits<float>::infinity();
    float hold =
        .5f;  // seconds until a card is lifted; at 0 it follows the finger at once, and no list can be scrolled
    std::function<void(bool inTheAir)> lifted = {};  // called when a card is lifted, and when it is let go

    static constexpr int nowhere = -1;
};

std::function<void(Widget& card, int place)> moveCards(CardMoves moves);
