#pragma once

class DlginfoGeneral;

// What a general is worth, what he wears, and how he rises.
class InfoPage {
public:
    explicit InfoPage(DlginfoGeneral& dialog) : dialog(dialog) {}

    void create();
    void draw();

private:
    void drawWorth();
    void drawLevel();
    void drawStars();
    void drawEquips();
    void upgrade();
    void advance();

    DlginfoGeneral& dialog;
    int drawn = 0;  // the general whose numbers stand there
};
