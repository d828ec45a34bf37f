#pragma once
#include "game/scene/Dlg.h"

// The current account, and the outside accounts that lead back to this lord. Without one, the lord is lost with the
// device.
class DlgAccountManage : public Dlg {
public:
    DlgAccountManage() : Dlg("DlgAccountManage.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;

private:
    void drawRole();
    void drawAccounts();

    void switchAccount();
    void giveUpRole();
    void logInAnew();
    void createAccount();
};
