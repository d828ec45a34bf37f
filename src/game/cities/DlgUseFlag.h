#pragma once
#include <set>

#include "CityBuildInfo.h"
#include "game/scene/Dlg.h"

// Plants war flags on the player's cities, several at a time.
class DlgUseFlag : public Dlg {
public:
    static void open(const Screen& from);

    void onCreate() override;
    void onShow(const Json& summaries);
    bool showsCities() const override { return true; }

private:
    void draw();
    void drawHeld();
    void choose(const CityBuildInfo& city);
    void plant();
    void planted(const std::set<int>& where);

    std::vector<CityBuildInfo> cities;
    std::set<int> chosen;
};
