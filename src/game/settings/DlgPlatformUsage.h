#pragma once
#include "OutsideAccount.h"
#include "game/scene/Dlg.h"

// Binds the lord to outside accounts, or lets them go.
class DlgPlatformUsage : public Dlg {
public:
    DlgPlatformUsage() : Dlg("DlgPlatformUsage.csb") {}
    void onCreate() override;
    void onShow(const Channels& bound);
    void draw() override;

private:
    void choose(const std::string& channel);
    void unbind(const std::string& channel) const;
};
