#pragma once
#include "game/scene/Dlg.h"
#include "tables/tasks.h"

// The story so far: scenes that were reached are played again, the others tell how to get there.
class DlgPlotMemory : public Dlg {
public:
    DlgPlotMemory() : Dlg("DlgPlotMemory.csb") {}
    void onShow() { ui.scroll("scv_list").jumpToTop(); }
    void draw() override;

private:
    void drawChapter(const Ui& row, const std::vector<CfgAchievementChapter>& scenes) const;
    static void tap(const Ui& row, const Widget& slot, const CfgAchievementChapter& scene);
};
