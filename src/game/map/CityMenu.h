#pragma once
#include "core/Ui.h"

class City;
class Screen;

// Round the chosen city: what can be done with it, how large it is, and who stands there.
class CityMenu {
public:
    explicit CityMenu(const Screen& map) : map(map) {}

    void create();
    // At that point of the screen, and again after anything there has changed. False: something lies over it.
    bool draw(const City& city, Vec at);
    void close();

private:
    bool findRoom(const City& city, const std::vector<std::string>& buttons);
    bool spreadOut(const std::vector<std::string>& buttons);
    bool placeNext(const std::string& button);
    bool placeGenerals() const;
    bool isFree(Vec place, Size size) const;
    void fanOut(const std::string& name, size_t number) const;
    void drawGenerals(const City& city) const;
    void askToScout() const;
    void scout(int cid) const;

    const Screen& map;
    int cid = 0;
    bool open = false;
    Vec at;
    std::map<std::string, Vec> places;  // of its buttons, seen from the city
    float side = 1;                     // 1: the buttons are on its right; -1: on its left
    size_t next = 0;                    // the place for one more
    size_t lines = 0;                   // of generals, that there is room for
};
