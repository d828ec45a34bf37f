#pragma once
#include "Lineup.h"
#include "Route.h"
#include "game/scene/Dlg.h"

// Sends generals from one city to another, and shows the time and food it takes. One tap lines up the city's garrison.
class DlgExpedition : public Dlg {
public:
    DlgExpedition() : Dlg("DlgExpedition.csb") {}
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
