#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/buildings.h"

// A building, or the governor's hall: what it yields and what its next level costs. It closes at any choice; what
// comes of that is seen in the city.
class DlgBuildingUp : public Dlg {
public:
    DlgBuildingUp() : Dlg("DlgBuildingUp.csb") {}
    void onCreate() override;
    void onShow(int cid, int position = 0);  // 0 is the hall
    void draw() override;
    bool showsCities() const override { return true; }

private:
    struct Level {
        std::string name;
        int yield, costMoney, costTime;
        bool highest;
    };
    void drawHall();
    void drawBuilding(const BuildingRecord& building);
    void draw(const Level& level, int bid, int picture);
    void placeButtons(bool canGrow);

    void upgrade();
    void upgradeAll();
    void demolish();

    int cid = 0, position = 0;
    int64_t building = 0;  // what stands there, by its id
};
