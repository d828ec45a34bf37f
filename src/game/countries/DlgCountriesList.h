#pragma once
#include "game/scene/Dlg.h"

// All countries: the emperor's with those who reigned before him, and the others. From here a player joins one, or
// leaves it.
class DlgCountriesList : public Dlg {
public:
    DlgCountriesList() : Dlg("DlgCountriesList.csb") {}
    static void open(const Screen& opener);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    static void fetch(const Screen& screen, const Act& then);
    void askForHarem() const;
    void buildReign();
    void drawReign();
    void drawVassals();
    void drawMain();
    void drawConsorts();

    void act();  // what the main button does: join, leave, or hand the throne over
    void join();
    void passThrone();
    void judge();

    std::vector<Ui> reign;  // the rows of the emperor's country
};
