#pragma once
#include "game/scene/Dlg.h"

// Writes to the ally's phone, a few times a day.
class DlgDiplomacySendMsg : public Dlg {
public:
    DlgDiplomacySendMsg() : Dlg("DlgDiplomacySendMsg.csb") {}
    void onCreate() override;
    void onShow(int64_t ally, int times);
    void draw() override;  // closes once they aren't allies any more

private:
    void send();

    int64_t ally = 0;
    int times = 0;  // that are left today
};
