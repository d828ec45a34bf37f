#pragma once

class DlginfoGeneral;

// A general's lieutenants, or the lord he serves.
class CorpsPage {
public:
    explicit CorpsPage(DlginfoGeneral& dialog) : dialog(dialog) {}

    void create();
    void draw();

private:
    void drawLieutenants(int places);
    void add();
    void remove(int place);

    DlginfoGeneral& dialog;
};
