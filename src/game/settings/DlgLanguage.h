#pragma once
#include "game/scene/Dlg.h"

// Picks one of the four languages; the one in use only closes the picker.
class DlgLanguage : public Dlg {
public:
    using Chosen = std::function<void(const std::string& code)>;

    DlgLanguage() : Dlg("DlgLanguage.csb") {}
    void onCreate() override;
    void onShow(Chosen next) { chosen = std::move(next); }

private:
    Chosen chosen;
};
