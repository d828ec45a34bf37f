#pragma once
#include "CityBuildInfo.h"
#include "core/Ui.h"
#include "game/scene/Dlg.h"

// All cities of the player in this room: what is built there, or who holds them. A tap leads there.
class DlgCityInfo : public Dlg {
public:
    static void open(const Screen& from);

    void onCreate() override;
    void onShow(const Json& summaries);
    void onShow();  // as it was left

private:
    enum Tab { buildings, army };
    // Of the army's tab.
    struct Force {
        CityBuildInfo city;
        bool threatened;
        int generals, soldiers, reserve;
    };
    void show(Tab next);
    void draw();
    void drawHeads() const;
    void drawBuildings(const Ui& row, const CityBuildInfo& city) const;
    void drawArmy(const Ui& row, const Force& force) const;

    static Force forceOf(const CityBuildInfo& city, bool threatened);
    void count();

    bool isHeld(int cid) const;  // else he reads that it is lost
    void enter(int cid);
    void openGarrison(int cid);
    void askToDismiss();

    Tab tab = buildings;
    std::vector<CityBuildInfo> cities;
    std::vector<Force> forces;  // the threatened ones first
};
