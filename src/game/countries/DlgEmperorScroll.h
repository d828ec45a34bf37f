#pragma once
#include "game/scene/Dlg.h"

// An edict on its scroll, written in columns from right to left. It stays until the player has read it.
class DlgEmperorScroll : public Dlg {
public:
    enum Edict { founding, succession };

    DlgEmperorScroll() : Dlg("DlgEmperorScroll.csb") {}
    void onCreate() override;
    void onShow();  // says that the player will fight for the throne
    void onShow(Edict edict, const std::string& country, Act read);
    bool needBgClickClose() const override { return false; }

private:
    void write(const std::vector<RteList>& columns);
};
