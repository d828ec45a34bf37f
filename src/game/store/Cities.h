#pragma once
#include <map>
#include <vector>

#include "core/modules.h"
#include "records/cities.h"

struct CfgCity;
struct GovernmentEvent;

// The cities of the room, and the soldiers in them. In the camp modes each member has a share of the camp's cities, at
// his position; 0 is for all of them.
class Cities {
public:
    CityTable citysInfo;
    GarrisonTable garrisons;                                    // as they are told to the player, each city has one
    ShareTable CampRoleCity;                                    // the other members' shares of the camp's cities
    std::map<int, std::vector<GovernmentEvent>> MyGovernments;  // by city

    void initCitysInfo(const Json& reply);
    void initRoleCityInfo(const Json& reply);
    void initMyGovernment(const Json& reply);

    void updateCityInfo(const Json& city);
    void updateRoleCity(const Json& garrison);  // the player's, or that of somebody on his side
    void updateGarrison(const GarrisonRecord& changed);
    void deleteCampRoleCity(int cid);  // the camp has lost it

    GarrisonRecord* shareOf(int cid, int position);  // a member's
    const CfgCity* getCfgCityInfoByCid(int cid) const;
    std::string getCityReserve(int reserve, int type) const;  // as it is shown

private:
    bool isShown(int cid, int position) const;
};
extern template Cities& the();

// A city as the store knows it. One that isn't on the map any more is empty, and belongs to nobody.
const RoomCityRecord& cityOf(int cid);
GarrisonRecord garrisonIn(int cid);
bool isHeld(int cid);  // by the player or his camp
