#pragma once
#include "Lineup.h"
#include "Route.h"
#include "game/scene/Dlg.h"

// Who marches from a city to another, how long it takes and what they eat. One tap lines up whoever stands in the
// city.
class DlgExpedition : public Dlg {
public:
    void onCreate() override;
    void onShow(int cid, int tarcid);
    void draw() override;

private:
    void drawTarget();
    void drawCombos();
    void drawCosts();

    void send();
    void askAboutRoom();
    void depart();

    Route route;
    Lineup lineup;
};
