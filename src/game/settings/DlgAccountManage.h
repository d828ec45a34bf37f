#pragma once
#include "OutsideAccount.h"
#include "game/scene/Dlg.h"

// Who plays, and which outside accounts lead back to this lord. Without one, the lord is lost with the device.
class DlgAccountManage : public Dlg {
public:
    void onCreate() override;
    void onShow(const Json& bound);

private:
    void drawRole();
    void drawAccounts();
    void changeState(const std::string& channel, bool isBound);
    bool isBound() const;

    void bind();
    void switchAccount();
    void giveUpRole();
    void logInAnew();
    void createAccount();

    Channels infodata;
};
