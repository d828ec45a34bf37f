#pragma once
#include "game/scene/Dlg.h"

// Asks the player to move to another client, and shows what is given for it.
class DlgPlatformTrans : public Dlg {
public:
    enum State { offered = 1, required };

    DlgPlatformTrans() : Dlg("DlgPlatformTrans.csb") {}
    static void showOffer(const Screen& screen);  // as the server has it now
    static bool showRequired(int state);          // if this store's players must move

    void onCreate() override;
    void onShow(int state);
    bool needBgClickClose() const override { return false; }

private:
    void setInfo(int state);

    std::string url;
};
