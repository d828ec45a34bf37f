#pragma once
#include "game/scene/Dlg.h"

// The book of the harem: what happened there, the latest on top.
class DlgCountryFpManager : public Dlg {
public:
    DlgCountryFpManager() : Dlg("DlgCountryFpManager.csb") {}
    void onShow(const Json& events);
};
