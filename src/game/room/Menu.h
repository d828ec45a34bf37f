#pragma once
#include <string>
#include <vector>

class MainView;

// What decides which buttons the menu has.
struct MenuState {
    int step = 0;          // of the tutorial
    int office = 1;        // from the second on the tutorial is over
    int unifications = 0;  // the black market opens after six
    bool luoyang = false;  // the black market stays closed there
    bool rank = false;     // whether the server has a ranking
    bool inCity = false, folded = false;
};
std::vector<std::string> menuButtons(const MenuState& state);  // in their order from the right, the lower row first

// The buttons below on the right. They fold into the one in the corner.
class Menu {
public:
    explicit Menu(MainView& screen) : screen(screen) {}

    void create();
    void openRank(bool open);
    bool hasRank() const { return state.rank; }
    void enterCity(bool inside);  // a city has fewer buttons
    void eachSecond();            // folded, it has a dot for what can be done again

private:
    void fold();
    void draw();

    MainView& screen;
    MenuState state;
};
