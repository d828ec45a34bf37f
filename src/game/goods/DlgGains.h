#pragma once
#include "game/scene/Dlg.h"
#include "game/store/rewards.h"

// What has come out of several packs at once, each good with its picture. It stays until it is read.
class DlgGains : public Dlg {
public:
    DlgGains() : Dlg("DlgGains.csb") {}
    void onCreate() override;
    void onShow(const std::string& title, const Rewards& gains);
    bool needBgClickClose() const override { return false; }

private:
    void fitTo(int goods);
};
