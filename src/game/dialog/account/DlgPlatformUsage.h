#pragma once
#include "OutsideAccount.h"
#include "game/Dlg.h"
#include "game/platform/PlatformBinding.h"

// Binds the lord to outside accounts, or lets them go.
class DlgPlatformUsage : public Dlg {
public:
    using Changed = std::function<void(const std::string& channel, bool isBound)>;

    void onCreate() override { build("DlgPlatformUsage.csb"); }
    void onShow(const Channels& bound, Changed changed = {});
    void onBtnClick(Widget& button) override;

private:
    void draw();
    void bind(const BoundAccount& account);
    void unbind(const std::string& channel);
    void AfterClick(const std::string& channel, bool isBound);

    Channels bound;
    Changed changed;
};
