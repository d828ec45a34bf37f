#include "DlgGiveUp.h"

#include "core/pictures.h"
#include "engine/SecondTap.h"

namespace {
constexpr float lineOverTip = 184, lineAlone = 164;
}

void DlgGiveUp::onCreate() {
    on("btn_yes", [this] { sure ? onClose() : askAgain(); });
    on("btn_no", [this] {
        onClose();
        if (sure) giveUp();
    });
}

void DlgGiveUp::onShow(Act act) {
    giveUp = std::move(act);
    sure = false;
    ui.label("tf_text").setText(TEXT("您確定投降並結束本局遊戲嗎?"));
    ui.label("text_tip").setText(TEXT("結束後可以開啟一局新的遊戲"));
    ui["tf_text"].setY(lineOverTip);
    setButtonPicture(ui.button("btn_yes"), 1063);
    setButtonPicture(ui.button("btn_no"), 1062);
}

// The buttons change places, so a hasty second tap would say no.
void DlgGiveUp::askAgain() {
    SecondTap::targetMoved();
    sure = true;
    ui.label("tf_text").setText(TEXT("真的確定嗎?"));
    ui.label("text_tip").setText("");
    ui["tf_text"].setY(lineAlone);
    setButtonPicture(ui.button("btn_yes"), 1065);
    setButtonPicture(ui.button("btn_no"), 1064);
}
