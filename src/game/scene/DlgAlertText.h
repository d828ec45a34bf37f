#pragma once
#include "Dlg.h"

// A coloured question with a note below it.
class DlgAlertText : public Dlg {
public:
    DlgAlertText() : Dlg("DlgAlertText.csb") {}
    void onCreate() override;
    void onShow(const RteList& question, const std::string& note, Act yes = {}, Act no = {});

private:
    Act onYes, onNo;
};
