#pragma once

class DlginfoGeneral;

// Whom a general leads as his lieutenants, or whom he serves.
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
