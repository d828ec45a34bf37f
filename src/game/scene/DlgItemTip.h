#pragma once
#include "Dlg.h"

// A bubble beside a cell that tells what lies in it. The next tap, wherever it is, only closes it.
class DlgItemTip : public Dlg {
public:
    DlgItemTip() : Dlg("DlgItemTip.csb") {}
    void onCreate() override {
        panel().setTouchable(false);  // on the bubble, too
    }
    void onShow(const Widget& cell, int itemid);
    void onShow(const Widget& beside, const std::string& name, const std::string& description);  // of anything else
    bool showsCities() const override { return true; }

private:
    void standBeside(const Widget& cell);
};
