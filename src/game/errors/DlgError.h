#pragma once
#include "core/UICommon.h"
#include "game/scene/Dlg.h"

// Shows developers and testers the trace of an error, above every other dialog.
class DlgError : public Dlg {
public:
    DlgError() : Dlg("DlgError.csb") {}
    void onCreate() override {
        view->setOrder(100);
        on("btn_yes", [this] { onClose(); });
    }
    void onShow(const std::string& trace) {
        UICommon::setScrollText(ui.scroll("scv_text"), ui.label("tf_text"), trace);
    }
};
