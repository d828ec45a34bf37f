#pragma once

class DlginfoGeneral;

// The soldiers that a general leads, and what others he could lead. He changes them only in the lobby.
class ArmsPage {
public:
    explicit ArmsPage(DlginfoGeneral& dialog) : dialog(dialog) {}

    void create();
    void draw();

private:
    void choose(int arms);

    DlginfoGeneral& dialog;
};
