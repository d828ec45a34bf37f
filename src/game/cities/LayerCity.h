#pragma once
#include "Garrison.h"
#include "Place.h"
#include "StandingOrders.h"
#include "game/scene/LayerBase.h"

struct BuildingChanged;
struct RoomCityRecord;

// The inside of one of the player's cities: its hall and buildings, the troops on the drill grounds, and people about
// their business. It is wider than most screens, and can be dragged.
class LayerCity : public LayerBase {
public:
    LayerCity() : LayerBase("LayerCity.csb") {}
    static void expect(int cid);  // its pictures are read while the server is asked for it
    void onCreate() override;
    // A player who only manages the city has no soldiers to lead there.
    void onShow(int cid, const std::vector<BuildingRecord>& buildings, bool managing);

private:
    void look();
    void dress();
    void refresh();
    void drawTroops();
    void drawHall();
    void drawBuildings();
    void drawBuilding(int position);
    void drawChange(const BuildingChanged& changed);
    void tellFinished();
    void tellYields() const;

    void tapHall();
    void tapPlace(int position);
    void openGarrison();

    const RoomCityRecord& city() const;
    bool isMine() const;

    int cid = 0;
    int64_t lastFinished = 0;
    bool managing = false, covered = false, mine = false;
    std::vector<Place> places;
    Garrison garrison;
    StandingOrders orders{*this};
};
