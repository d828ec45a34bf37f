#pragma once
#include "game/scene/Dlg.h"
#include "game/store/healing.h"

// What becomes of wounded soldiers, while a city has none.
class DlgHurtArmyDes : public Dlg {
public:
    DlgHurtArmyDes() : Dlg("DlgHurtArmyDes.csb") {}
    void onCreate() override {
        on("btn_cancel", [this] { onClose(); });
    }
    void onShow() { ui.label("text_des").setText(rulesOfWounds()); }
};
