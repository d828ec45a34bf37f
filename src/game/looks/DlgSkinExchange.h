#pragma once
#include <map>

#include "game/scene/Dlg.h"

// All looks that can be had for tokens: those of cities, or those of the lord.
class DlgSkinExchange : public Dlg {
public:
    DlgSkinExchange() : Dlg("DlgSkinExchange.csb") {}
    // With the token in hand; they ask which looks the player has, and take the bag's place.
    static void openCities(Dlg& bag);
    static void openFigures(Dlg& bag);

    void onCreate() override;
    void onShow(int token);
    void draw() override;

private:
    enum Filter { limited, missing, owned, all };

    std::map<int, int> prices() const;        // of all looks, by id
    std::map<int, int64_t> ownUntil() const;  // those that the player has; below 0 for ever

    void choose(Filter next);
    void drawCity(const Ui& card, int id) const;
    void drawFigure(const Ui& card, int id) const;
    void exchange(int id);

    int token = 0;
    std::vector<int> listed;  // those that the filter let through when it was chosen
    Filter filter = all;
};
