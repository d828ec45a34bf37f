#pragma once
#include <deque>

#include "game/store/news.h"

class MainView;

// News that run across the screen, one after the other. A tap leads to the city that they tell of.
class Marquee {
public:
    explicit Marquee(MainView& screen) : screen(screen) {}

    void create(const Ui& all);  // `all` of the screen: they run over battles, too

private:
    void showNext();

    MainView& screen;
    Ui ui;
    std::deque<Broadcast> news;  // the first one is on the screen
};
