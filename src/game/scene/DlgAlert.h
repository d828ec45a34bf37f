#pragma once
#include "Dlg.h"
#include "core/alerts.h"

// A message with one button, or two.
class DlgAlert : public Dlg {
public:
    DlgAlert() : Dlg("DlgAlert.csb") {}
    void onCreate() override;
    void onShow(const std::string& message, Act yes, Act no, const AlertTip& tip, Color color);
    void onExit() override {}

private:
    void answer(const Act& act);
    void reavealBtn(const AlertTip::Pictures& pictures);

    Act callback, nocallBack;
};
