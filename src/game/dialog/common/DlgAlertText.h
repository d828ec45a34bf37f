#pragma once
#include "core/text.h"
#include "game/Dlg.h"

// A coloured question with a note below it.
class DlgAlertText : public Dlg {
public:
    void onCreate() override { build("DlgAlertText.csb"); }
    void onShow(const RteList& question, const std::string& note, std::function<void()> yes = {},
                std::function<void()> no = {});
    void onBtnClick(Widget& button) override;

private:
    std::function<void()> onYes, onNo;
};
