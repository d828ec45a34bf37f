#pragma once
#include "game/scene/Dlg.h"

// Whether an awakened general shows it, to the player and to the others.
class DlgGeneralAwakenSet : public Dlg {
public:
    DlgGeneralAwakenSet() : Dlg("DlgGeneralAwakenSet.csb") {}
    void onCreate() override;
    void onShow(int gid);
    void draw() override;

private:
    struct Audience {
        const char *plain, *awakened;  // the buttons
        const char* field;             // of the general's record
        int awake = 0;
    };
    void choose(Audience& audience, int awake);
    void confirm();

    int gid = 0;
    Audience audiences[2] = {{"btn_top_left", "btn_top_right", "showMe"},
                             {"btn_bot_left", "btn_bot_right", "showOther"}};  // as the server numbers them
};
