#include "DlgAlert.h"

#include "core/UICommon.h"
#include "core/pictures.h"

void DlgAlert::onCreate() {
    on("btn_yes", [this] { answer(callback); });
    on("btn_no", [this] { answer(nocallBack); });
    on("btn_close", [this] { answer(nocallBack ? Act() : callback); });
}

void DlgAlert::onShow(const std::string& message, Act yes, Act no, const AlertTip& tip, Color color) {
    callback = std::move(yes);
    nocallBack = std::move(no);
    UICommon::setScrollText(ui.scroll("scv_text"), ui.label("tf_text"), message);
    ui.label("tf_text").setTextColor(color);
    ui["btn_no"].setVisible(bool(nocallBack));
    ui["btn_no"].setX(160);
    ui["btn_yes"].setX(nocallBack ? 426 : 293);
    ui.image("imgTip").setSize(tip.size);
    constexpr int sure = 1050, understood = 1226;
    reavealBtn(tip.pictures.value_or(AlertTip::Pictures{callback || nocallBack ? sure : understood, 1049, tip.icon}));
}

void DlgAlert::reavealBtn(const AlertTip::Pictures& pictures) {
    setButtonPicture(ui.button("btn_yes"), pictures.yes);
    setButtonPicture(ui.button("btn_no"), pictures.no);
    ui.image("imgTip").setPicture(iconPicture(pictures.icon));
}

// The alert closes first: the action may show the next message.
void DlgAlert::answer(const Act& act) {
    closed = act;
    onClose();
}
