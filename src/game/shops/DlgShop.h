#pragma once
#include "KeptShop.h"
#include "wares.h"

// What Xiaoyu has in her shop for the player, and how well she knows him.
struct EquipShopRecord {
    std::string equip;
    int64_t cd = 0;  // when the cooldown of its restocks ends
    int level = 1, exp = 0;
    RECORD(equip, cd, level, exp)
};

// The shop of equipment and contracts.
class DlgShop : public KeptShop {
public:
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow(const EquipShopRecord& record);

private:
    void draw(const EquipShopRecord& record);
    void drawIntimacy(bool grows) const;
    void drawCooldown() const;
    void drawWares();
    bool canRestock() const;

    void askToRestock();
    void restock();
    void askToClear();
    void buy(const Ware& ware);
    void order(const Ware& ware);

    EquipShopRecord shop;
    std::vector<Ware> wares;
    bool restocking = false;
};
