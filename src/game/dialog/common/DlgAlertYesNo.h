#pragma once
#include "game/Dlg.h"
#include "game/alerts.h"

// A question, in plain or rich text.
class DlgAlertYesNo : public Dlg {
public:
    void onCreate() override { build("DlgAlertYesNo.csb"); }
    void onShow(const Question& question);
    void onBtnClick(Widget& button) override;
    bool needBgClickClose() const override { return false; }

private:
    void setDialogSize(float height, bool withTip);

    Act callback_yes, callback_no;
    bool closeMeansNo = false;
};
