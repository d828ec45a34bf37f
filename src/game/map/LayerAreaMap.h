#pragma once
#include "City.h"
#include "CityMenu.h"
#include "Land.h"
#include "MapCamera.h"
#include "MarchClock.h"
#include "Marches.h"
#include "SmallMap.h"
#include "TargetChoice.h"
#include "game/scene/LayerBase.h"

// The room's map: its cities and the armies between them, dragged, flicked and zoomed. It follows what the store tells.
class LayerAreaMap : public LayerBase {
public:
    LayerAreaMap() : LayerBase("LayerAreaMap.csb") {}
    static void expect();  // starts loading what will be seen first
    void onCreate() override;
    void showSmallMap(Node& pnl_draw);  // in a panel of the room's screen, 220 wide

    void centerToCity(int cid, int other = 0);  // with another one half way between them
    void centreOn(Vec point);
    Rect seen() const { return camera.seen(); }  // of the map
    void rest() { land.keepOnly(seen()); }       // while the player is elsewhere, keeps only the land of this view
    void setMapMovable(bool movable) { camera.locked = !movable; }

    const std::map<int, City>& cities() const { return cityInfos; }
    int selectCity = 0;  // 0 none
    void select(int cid);

private:
    void layLand();
    void createCities();
    void addCloud();
    void hearNews();

    void updateCity(int cid);
    void updateSoldier(int cid);
    void tick();
    void viewMoved();
    void showCities();
    City* cityAt(Vec point);
    void onCityClick(Vec point);
    void drawMenu();  // of the chosen city

    Land land;
    MapCamera camera;
    Marches marches;
    MarchClock clock;
    SmallMap smallMap;
    std::map<int, City> cityInfos;
    CityMenu menu{*this};
    TargetChoice choice{*this, cityInfos};
    int shielded = 0;      // the highest type of city that is
    bool covered = false;  // by a dialog
};
