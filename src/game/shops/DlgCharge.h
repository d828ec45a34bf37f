#pragma once
#include <map>
#include <optional>

#include "game/scene/Dlg.h"

struct CfgCharge;

// The store of gold, a tile for each package.
class DlgCharge : public Dlg {
public:
    static void openFor(Dlg& buyer);  // in its place

    void onCreate() override;
    void onShow();

private:
    void addTile(int package);
    Ui tile(int package) const { return Ui(ui["item" + std::to_string(package)]); }
    void draw(int package) const;
    void drawBonus(int package) const;
    void drawBonuses() const;
    void askPurchases();

    void buy(int package) const;
    void askAge();

    std::optional<std::map<int, int64_t>> bought;  // when each package was, once the server has told
};
