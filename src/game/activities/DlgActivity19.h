#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/events.h"

// A top-up of one price brings a gift every day.
class DlgActivity19 : public Dlg {
public:
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const DailyGift& today);

private:
    void drawAwards();
    void drawButton();
    void press();

    DailyGift gift;
};
