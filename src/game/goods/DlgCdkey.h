#pragma once
#include "game/scene/Dlg.h"

// Redeems the code of a gift.
class DlgCdkey : public Dlg {
public:
    DlgCdkey() : Dlg("DlgCdkey.csb") {}
    void onCreate() override;
    void onShow() { ui.field("text_cdkey").setText(""); }

private:
    void pasteCdkey();
    void useCdkey();
};
