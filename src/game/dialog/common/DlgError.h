#pragma once
#include "game/Dlg.h"

// Shows developers and testers the trace of an error, above every other dialog.
class DlgError : public Dlg {
public:
    void onCreate() override {
        if (build("DlgError.csb")) view->setOrder(100);
    }
    void onShow(const std::string& trace) { ui.label("tf_text").setText(trace); }
    void onBtnClick(Widget&) override { onClose(); }
};
