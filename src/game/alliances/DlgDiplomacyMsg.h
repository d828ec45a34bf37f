#pragma once
#include "game/scene/Dlg.h"

struct SupportMessage;

// What the ally has written.
class DlgDiplomacyMsg : public Dlg {
public:
    void onCreate() override { build("DlgDiplomacyMsg.csb"); }
    void onShow(const std::vector<SupportMessage>& messages);
};
