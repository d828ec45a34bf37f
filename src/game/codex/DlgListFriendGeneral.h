#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"

// Another player's generals, as he wants them to be seen.
class DlgListFriendGeneral : public Dlg {
public:
    DlgListFriendGeneral() : Dlg("DlgListFriendGeneral.csb") {}
    void onShow(std::vector<GeneralRecord> generals, Act closed = {});
};
