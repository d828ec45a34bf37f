#pragma once
#include "game/scene/Dlg.h"
#include "tables/items.h"

// Opens a gift pack, which costs gold on top of the pack itself.
class DlgUseMoneyItem : public Dlg {
public:
    DlgUseMoneyItem() : Dlg("DlgUseMoneyItem.csb") {}
    void onCreate() override;
    void onShow(const CfgItem& offered);

private:
    void drawReward(int number);
    void explain(int number);
    void open();

    CfgItem pack;
};
