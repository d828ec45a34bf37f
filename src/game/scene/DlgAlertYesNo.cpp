#include "DlgAlertYesNo.h"

#include "core/UICommon.h"
#include "core/pictures.h"

namespace {
// Most captions are part of the buttons' pictures.
std::string written(const std::string& caption) { return contains(caption, "|") ? caption : ""; }
}  // namespace

void DlgAlertYesNo::onCreate() {
    on("btn_yes", [this] { answer(callback_yes); });
    on("btn_no", [this] { answer(callback_no); });
    on("btn_close", [this] { answer(closeMeansNo ? callback_no : Act()); });
}

void DlgAlertYesNo::onShow(const Question& question) {
    callback_yes = question.yes;
    callback_no = question.no;
    closeMeansNo = question.closeMeansNo;
    setDialogSize(question.tip.empty() ? 310 : 350, !question.tip.empty());

    ui.label("label_title").setText(question.title);
    ui["imgTip"].setVisible(question.icon != 0);
    if (question.icon) ui.image("imgTip").setPicture(iconPicture(question.icon));
    ui["text_tip"].setVisible(!question.tip.empty());
    ui.label("text_tip").setText(question.tip);

    const bool rich = !question.rich.empty();
    ui["tf_text"].setVisible(!rich);
    ui["pnl_text"].setVisible(rich);
    ui.label("tf_text").setText(question.text);
    ui["pnl_text"].removeChildren();
    if (rich) UICommon::createRichTextCenter(ui["pnl_text"], question.rich);

    ui["btn_no"].setVisible(!question.onlyYes);
    ui["btn_close"].setVisible(!question.onlyYes);
    ui["btn_no"].setX(160);
    ui["btn_yes"].setX(question.onlyYes ? 290 : 420);
    setButtonPicture(ui.button("btn_yes"), question.yesPicture);
    setButtonPicture(ui.button("btn_no"), question.noPicture);
    ui.button("btn_yes").setCaption(written(question.yesCaption));
    ui.button("btn_no").setCaption(written(question.noCaption));
}

void DlgAlertYesNo::setDialogSize(float height, bool withTip) {
    panel().setSize({580, height});
    panel().layOut();  // the frame grows with it
    ui["label_title"].setY(height - 30);
    ui["btn_close"].setY(height - 30);
    ui["pnl_back"].setSize({540, height - 150});
    ui["pnl_text"].setY(withTip ? 40 : height - 320);
    ui["tf_text"].setY(height - 225);
    ui["imgTip"].setY(height - 35);
}

void DlgAlertYesNo::answer(const Act& act) {
    closed = act;
    onClose();
}
