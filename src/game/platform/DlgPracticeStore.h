#pragma once
#include "game/scene/Dlg.h"

// Poses as the store of a device that has none. No money moves: the player chooses how the payment ends, and the
// practice server hears of it as from a real store. Any other server knows nothing of it.
class DlgPracticeStore : public Dlg {
public:
    using Told = std::function<void(const std::string& result)>;

    DlgPracticeStore() : Dlg("DlgPracticeStore.csb") {}
    void onCreate() override;
    void onShow(const std::string& order, int price, const std::string& product, Told told);
    bool needBgClickClose() const override { return false; }

private:
    void pay(int seconds, const std::string& result);

    std::string orderId;
    Told tellGame;
};
