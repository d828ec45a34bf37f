#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/topUps.h"

// Top-ups that are offered to this player alone, one at a time.
class DlgAreaAct : public Dlg {
public:
    DlgAreaAct() : Dlg("DlgAreaAct.csb") {}
    void onCreate() override;
    void onShow();

private:
    void refresh();
    void addPage(const AreaAct& offer);
    void drawDots();
    void show(int page);
    void turn(int by);

    struct Page {
        Ref<Widget> view;
        int offer;
        int64_t end;
    };
    std::vector<Page> pages;
    int shown = 0;
};
