#pragma once
#include "core/Ui.h"

class City;
class Screen;

// Round the chosen city: what can be done with it, how large it is, and who stands there.
class CityMenu {
public:
    explicit CityMenu(const Screen& map) : map(map) {}

    void create();
    bool open(const City& city, Vec at);  // a point of the screen; false: something lies over it there
    void close();
    void draw(const City& city);  // after something there has changed

private:
    bool findRoom(const City& city);
    bool placeButtons();
    bool placeGenerals(size_t lines);
    void fanOut() const;
    void drawGenerals(const City& city);
    void askToScout() const;
    void scout(int cid) const;

    const Screen& map;
    int cid = 0;
    std::vector<std::string> buttons;
    Vec at;
    float side = 1;    // the buttons stand on its right; -1: on its left
    size_t first = 1;  // the place of the first one
};
