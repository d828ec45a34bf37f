#pragma once
#include "game/scene/Dlg.h"
#include "garrison.h"

// The generals of one of the player's cities and the soldiers whom they lead. From here they are given soldiers, sent
// home, put in order, and sent out. The server answers each order with what has changed, so the store always tells.
class DlgTroops : public Dlg {
public:
    DlgTroops() : Dlg("DlgTroops.csb") {}
    void onCreate() override;
    void onShow(int cid, bool fromList = false);  // the list of cities stays behind it, so nobody can leave
    void draw() override;

private:
    void drawReserve();
    void drawGarrison();
    void drawCard(const Ui& card, int place) const;

    Levy levy() const;  // those who are given soldiers next
    void allot();
    void dismiss();
    bool exchange(int from, int to);
    void leave(bool transport);

    void drawQueues();
    void chooseQueue(int queue);

    int cid = 0;
    bool fromList = false;
    std::vector<int> gids;    // in the order of their cards
    std::vector<int> places;  // of the cards in the city, with gaps for those who lead nobody
    int64_t exchanged = 0;    // the turn of the last swap; until it is answered, the cards stand as the player wants
    std::function<void(Widget& card, int place)> place;
};
