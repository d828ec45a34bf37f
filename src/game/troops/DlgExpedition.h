#pragma once
#include "Formation.h"
#include "game/scene/Dlg.h"

struct GeneralRecord;

// Who marches from a city to another, so many steps away, in what order, how long it takes and what they eat. Whoever
// stands in the city is lined up already, so that one tap sends them.
class DlgExpedition : public Dlg {
public:
    void onCreate() override;
    void onShow(int cid, int tarcid, int steps);

private:
    Ui slot(int place) const;
    void refresh();
    void drawPlace(int place);
    void drawCombos();
    void drawCosts();

    bool canMarch(const GeneralRecord& general) const;
    void lineUp();
    void choose(int place);
    bool move(int from, int to);
    void openGeneral(int place);

    bool isOwnTarget() const;
    bool isDear() const;  // lords are dear to attack at night
    int64_t soldiers() const;
    int64_t food() const;

    void send();
    void askAboutRoom();
    void depart();

    int cid = 0, tarcid = 0, steps = 0;
    Formation formation;
    std::function<void(Widget& card, int place)> place;
};
