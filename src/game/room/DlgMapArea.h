#pragma once
#include "game/scene/Dlg.h"
#include "powers.h"

// The whole map at once: whose cities are where, which of them are in danger, and who is still in the game. A tap
// leads there.
class DlgMapArea : public Dlg {
public:
    DlgMapArea() : Dlg("DlgMapArea.csb", false) {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const Json& alliances = {});
    void draw() override;

private:
    void drawCities();
    void drawView();
    void drawPowers();
    void select(int64_t camp);
    void moveTo(Vec point);  // of the picture
    void unfold();
    void layOut(float seconds);

    float scale() const;
    std::vector<AllianceRecord> alliances;  // of all lords, asked for anew when the player's own has changed
    std::vector<Power> powers;
    int64_t selected = 0;
    bool unfolded = true;  // the list; the next opening finds it as the player has left it
};
