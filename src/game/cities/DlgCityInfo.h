#pragma once
#include "CityBuildInfo.h"
#include "core/Ui.h"
#include "game/scene/Dlg.h"

// All cities of the player in this room: what is built there, or who holds them. A tap leads there.
class DlgCityInfo : public Dlg {
public:
    DlgCityInfo() : Dlg("DlgCityInfo.csb") {}
    static void open(const Screen& from);

    void onCreate() override;
    void onShow(bool again = false);  // on the tab and at the place where it was left
    void draw() override;

private:
    enum Tab { buildings, army };
    // Of the army's tab.
    struct Force {
        CityBuildInfo city;
        bool threatened = false;
        int generals = 0, soldiers = 0, reserve = 0;
    };
    void show(Tab next);
    void drawHeads() const;
    void drawBuildings(const Ui& row, const CityBuildInfo& city) const;
    void drawArmy(const Ui& row, const Force& force) const;

    static std::vector<Force> forces();  // the threatened ones first

    void enter(int cid);
    void openGarrison(int cid);
    void askToDismiss();

    Tab tab = buildings;
};
