#pragma once
#include "core/text.h"
#include "game/scene/Dlg.h"

// The announcement.
class DlgNotice : public Dlg {
public:
    void onCreate() override { build("DlgNotice.csb"); }
    void onShow(const RteList& news);
};
