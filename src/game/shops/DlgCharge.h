#pragma once
#include <map>
#include <optional>

#include "game/connection/LatestNews.h"
#include "game/scene/Dlg.h"

struct CfgCharge;

// The store of gold, a tile for each package.
class DlgCharge : public Dlg {
public:
    DlgCharge() : Dlg("DlgCharge.csb") {}
    static void openFor(Dlg& buyer);  // in its place

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void addTile(int package);
    void drawBonus(int package) const;
    void askPurchases();

    void buy(int package) const;
    void askAge();

    std::optional<std::map<int, int64_t>> bought;  // when each package was, once the server has told
    LatestNews credited;                           // gold for a purchase
};
