#pragma once
#include "OutsideAccount.h"
#include "game/platform/PlatformBinding.h"
#include "game/scene/Dlg.h"

// Binds the lord to outside accounts, or lets them go.
class DlgPlatformUsage : public Dlg {
public:
    using Changed = std::function<void(const std::string& channel, bool isBound)>;

    void onCreate() override;
    void onShow(const Channels& bound, Changed changed = {});

private:
    void choose(const std::string& channel);
    void draw();
    void bind(const BoundAccount& account);
    void unbind(const std::string& channel);
    void AfterClick(const std::string& channel, bool isBound);

    Channels bound;
    Changed changed;
};
