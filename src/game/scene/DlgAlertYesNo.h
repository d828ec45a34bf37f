#pragma once
#include "Dlg.h"
#include "core/alerts.h"

// A question, in plain or rich text.
class DlgAlertYesNo : public Dlg {
public:
    DlgAlertYesNo() : Dlg("DlgAlertYesNo.csb") {}
    void onCreate() override;
    void onShow(const Question& question);
    bool needBgClickClose() const override { return false; }

private:
    void answer(const Act& act);
    void setDialogSize(float height, bool withTip);

    Act callback_yes, callback_no;
    bool closeMeansNo = false;
};
