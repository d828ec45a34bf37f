#pragma once
#include "game/scene/Dlg.h"

// One line to type: why the player should be taken into a country, or how many office points somebody gets.
class DlgCountryApplyMsg : public Dlg {
public:
    enum Purpose { joining, giving };

    DlgCountryApplyMsg() : Dlg("DlgCountryApplyMsg.csb") {}
    void onCreate() override;
    void onShow(Purpose purpose, int64_t to);  // a country, or a member of the player's own
    void draw() override;

private:
    void drawTerms() const;
    void drawMember() const;
    void apply();
    void give();

    Purpose purpose = joining;
    int64_t to = 0;
};
