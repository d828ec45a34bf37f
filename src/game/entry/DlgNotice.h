#pragma once
#include "core/text.h"
#include "game/scene/Dlg.h"

// The announcement.
class DlgNotice : public Dlg {
public:
    DlgNotice() : Dlg("DlgNotice.csb") {}
    void onShow(const RteList& news);
};
