#pragma once
#include "game/scene/Dlg.h"
#include "taskPages.h"

// What the player has to do next, and what it brings; each kind of tasks has a tab.
class DlgTask : public Dlg {
public:
    DlgTask() : Dlg("DlgTask.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void choose(TaskKind kind);
    void drawTabs();
    void drawAwards();

    void fetch();
    void fetched();
    void fetchStory();

    TaskPage page;
};
