#pragma once
#include "game/Dlg.h"
#include "game/alerts.h"

// A message with one button, or two.
class DlgAlert : public Dlg {
public:
    void onCreate() override { build("DlgAlert.csb"); }
    void onShow(const std::string& message, Act yes, Act no, const AlertTip& tip, Color color);
    void onBtnClick(Widget& button) override;
    void onExit() override {}

private:
    void reavealBtn(const AlertTip::Pictures& pictures);

    Act callback, nocallBack;
};
