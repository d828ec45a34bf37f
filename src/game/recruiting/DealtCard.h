#pragma once
#include "core/Ui.h"
#include "game/store/records/RewardRecord.h"

// A card on the table of a deal: first its back, then a general on its face, with the light of his quality behind it.
class DealtCard {
public:
    DealtCard(Node& table, const RewardRecord& won, float size);

    bool isNew() const { return souls == 0; }
    int gid = 0;
    int64_t souls = 0;  // for a general whom the player has already
    int quality = 1;

    Node& node() const { return *place; }
    float size;  // at which it lies on the table

    void turn() const;                                       // the better he is, the longer one waits
    float turning() const;                                   // how long that takes
    void flash(const std::string& effect, int order) const;  // an effect that plays once on the card
    void leaveSoul() const;                                  // nothing else is left of it
    void standBack(bool back) const;                         // in the shade while another is presented

private:
    bool isPrecious() const { return quality >= 3; }

    Ref<Node> place;  // moves and grows with all that is on it
    Ref<Widget> card;
    Ref<Node> light;
    Ui ui;
};
