#pragma once

class MainView;
struct CityYields;

// What the player needs to know of the city that he is in: it takes the place of his own panel.
class CityBar {
public:
    explicit CityBar(MainView& screen) : screen(screen) {}

    void create();
    void show(int cid);

private:
    void draw();
    void drawYield(const CityYields& yield);

    MainView& screen;
    int cid = 0;
    double population = 0, reserve = 0;  // what its houses hold, and the soldiers that it raises in an hour
};
