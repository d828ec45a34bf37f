#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/looks.h"

// All looks that can be had for tokens: those of cities, or those of the lord.
class DlgSkinExchange : public Dlg {
public:
    // With the token in hand; they ask which looks the player has, and take the bag's place.
    static void openCities(Dlg& bag);
    static void openFigures(Dlg& bag);

    void onCreate() override;
    void onShow(const std::vector<OutwardRecord>& owned);
    void onShow(const std::vector<FigureRecord>& owned);

private:
    enum Filter { limited, missing, owned, all };
    struct Look {
        int id = 0, price = 0;
        bool isOwned = false;
        int64_t ets = 0;
    };

    void show(int tokenItem, std::vector<Look> looks);
    void choose(Filter next);
    bool passes(const Look& look) const;
    void drawTokens() const;
    void drawLooks();
    void drawCity(const Ui& card, int id) const;
    void drawFigure(const Ui& card, int id) const;
    void exchange(const Look& look);

    int token = 0;
    std::vector<Look> catalogue;
    std::vector<Look*> listed;  // those that the filter let through when it was chosen
    Filter filter = all;
};
