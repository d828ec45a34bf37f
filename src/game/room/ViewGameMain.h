#pragma once
#include "CityBar.h"
#include "Guidance.h"
#include "Menu.h"
#include "Survey.h"
#include "TopBar.h"
#include "game/home/MainView.h"

// A room that is played or watched: its map, or the inside of a city, with what the player needs over it. Each of its
// parts cares for one corner of the screen.
class ViewGameMain : public MainView {
public:
    ViewGameMain() : MainView("ViewGameMain.csb") {}
    void onCreate() override;
    void onShow(int platformChange);  // 1: a move to another client is offered, 2: it is required
    void onClose() override;

    void enterCity(int cid, bool managing = false);  // out of the list of cities; once the server lets him in
    void backWorld();

private:
    void wireButtons();
    void hearWishes();
    void rankOpened(bool open) override { menu.openRank(open); }
    void leaveCity();
    void showInside(bool inside);

    void teach();

    void askToLeave();
    void tellEnd(bool live);

    TopBar top{*this};
    CityBar cityBar{*this};
    Menu menu{*this};
    Guidance guidance{*this};
    Survey survey{*this};
    bool isManageCity = false;  // he came from the list of his cities, and goes back there
};
