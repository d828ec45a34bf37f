#pragma once
#include "game/scene/Dlg.h"

// A camp gives up once all its members agree. What they vote is shown as it comes.
class DlgSurrender : public Dlg {
public:
    DlgSurrender() : Dlg("DlgSurrender.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;

    static void open(const Screen& room);  // not before the year 220

private:
    void propose(const std::string& title);
};
