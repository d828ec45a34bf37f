#pragma once
#include "game/scene/Dlg.h"

// Edits one saved order of generals: a tap adds one to the first free place, held ones are carried to another.
class DlgGeneralPreinstall : public Dlg {
public:
    DlgGeneralPreinstall() : Dlg("DlgGeneralPreinstall.csb") {}
    void onCreate() override;
    void onShow(int number, const std::string& name, Act closed);
    void draw() override;

private:
    void drawPlaces();
    void drawOthers();

    bool swap(int from, int to);
    void add(int gid);
    void remove(int place);
    void clearPlaces();
    void save();

    int number = 0;
    std::string name;
    std::vector<int> places;  // as the player has arranged them, a general each; 0 is an empty one
    std::function<void(Widget& card, int place)> place;
};
