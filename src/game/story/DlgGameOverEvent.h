#pragma once
#include "game/scene/Dlg.h"
#include "tables/stories.h"

// A scene of the story, line by line, each at a tap. `over` runs when it ends, in whichever way: it may have been
// skipped. A player who has risen to an office is congratulated first.
class DlgGameOverEvent : public Dlg {
public:
    DlgGameOverEvent() : Dlg("DlgGameOverEvent.csb") {}
    void onCreate() override;
    void onShow(int scene, Act over = {}, int risenTo = 0);
    bool needBgClickClose() const override { return false; }

private:
    void next();
    void show(const CfgDialog& line);

    std::vector<CfgDialog> lines;
    size_t shown = 0;
};
