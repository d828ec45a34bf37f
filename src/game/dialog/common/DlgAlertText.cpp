#include "DlgAlertText.h"

#include "core/UICommon.h"

void DlgAlertText::onShow(const RteList& question, const std::string& note, std::function<void()> yes,
                          std::function<void()> no) {
    onYes = std::move(yes);
    onNo = std::move(no);
    ui.label("tf_text").setText(note);
    ui["pnl_tip"].removeChildren();
    UICommon::createRichTextCenter(ui["pnl_tip"], question);
}

void DlgAlertText::onBtnClick(Widget& button) {
    if (button.name() == "btn_yes" && onYes) onYes();
    if (button.name() == "btn_no" && onNo) onNo();
    onClose();
}
