#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/events.h"

// Recruiting for gold while one general can be won: the better he thinks of the player, the sooner he comes.
class DlgActivity10 : public Dlg {
public:
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const LimitedRecruit& event, int force);

private:
    void draw();
    void drawPurse();
    void recruit();
    void refresh();

    Favour favour;
    int force = 0;  // the faction that is recruited from
};
