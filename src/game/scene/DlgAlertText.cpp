#include "DlgAlertText.h"

#include "core/UICommon.h"

void DlgAlertText::onCreate() {
    const auto answer = [this](Act DlgAlertText::*act) {
        if (this->*act) (this->*act)();
        onClose();
    };
    on("btn_yes", [=] { answer(&DlgAlertText::onYes); });
    on("btn_no", [=] { answer(&DlgAlertText::onNo); });
}

void DlgAlertText::onShow(const RteList& question, const std::string& note, Act yes, Act no) {
    onYes = std::move(yes);
    onNo = std::move(no);
    ui.label("tf_text").setText(note);
    ui["pnl_tip"].removeChildren();
    UICommon::createRichTextCenter(ui["pnl_tip"], question);
}
