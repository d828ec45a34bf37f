#pragma once
#include <map>
#include <vector>

#include "core/modules.h"
#include "records/cities.h"

struct CfgCity;
struct GovernmentEvent;

// The cities of the room. In the camp modes each member has a share of the camp's cities, at his position; 0 is for all
// of them. What a city itself shows is the player's own share.
class Cities {
public:
    CityTable citysInfo;
    ShareTable CampRoleCity;                                    // the other members' shares of the camp's cities
    std::map<int, std::vector<GovernmentEvent>> MyGovernments;  // by city

    void initCitysInfo(const Json& reply);
    void initRoleCityInfo(const Json& reply);
    void initMyGovernment(const Json& reply);

    void updateCityInfo(const Json& city);
    void updateRoleCity(const Json& city);  // as its owner sees it, the soldiers times 100
    void deleteCampRoleCity(int cid);       // the camp has lost it

    RoomCityRecord* shareOf(int cid, int position);  // a member's
    const CfgCity* getCfgCityInfoByCid(int cid) const;
    std::string getCityReserve(int reserve, int type) const;  // as it is shown

private:
    bool isShown(int cid, int position) const;
};
extern template Cities& the();

// One as the store knows it. One that isn't on the map any more is empty, and nobody's.
const RoomCityRecord& cityOf(int cid);
bool isHeld(int cid);  // by the player or his camp

// The server counts the soldiers of cities times 100.
Json wholeSoldiers(Json city);
