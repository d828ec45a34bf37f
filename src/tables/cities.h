#pragma once
#include "core/records.h"

// A city of the room's map, of the ordinary one or of Luoyang's.
struct CfgCity {
    int cid = 0;
    std::string name;
    int type = 0;  // a `CityType`
    int x = 0, y = 0;
    std::vector<int> relation;  // the neighbours' cids
    int direction = 0;          // which picture a gate has
    RECORD(cid, name, type, x, y, relation, direction)
};

// The governor's hall.
struct CfgCityLevel {
    int bid = 0;  // the city's type * 1000 + the hall's level
    std::string name;
    int population = 0;               // a tenth of it joins the reserve every hour
    int add = 0;                      // percent more from the city's buildings
    int costMoney = 0, costTime = 0;  // copper and seconds to the next level
    RECORD(bid, name, population, add, costMoney, costTime)
};

struct CfgBuilding {
    int bid = 0;  // the kind * 10000 + the level; 1 residence, 2 market, 3 farm
    std::string name;
    int speed = 0;                    // output an hour
    int costMoney = 0, costTime = 0;  // copper and seconds to the next level
    std::string desc;
    RECORD(bid, name, speed, costMoney, costTime, desc)
};

// The soldiers who hold a city that nobody owns.
struct CfgArmy {
    int id = 0;                 // the city's type * 1000 + the hall's level
    std::vector<int> generals;  // each city has one of them
    int generalLevel = 0, armytype = 0, armynum = 0;
    RECORD(id, generals, generalLevel, armytype, armynum)
};

// A city's looks: frames of the sprite sheet by the hall's level.
struct CfgOutward {
    int id = 0;
    std::string name;
    int need = 0;                    // tokens (item 801)
    std::string show;                // in the catalogue
    std::string c1, c2, c3, c4, c5;  // cities
    std::string y1, y2, y3;          // townships
    RECORD(id, name, need, show, c1, c2, c3, c4, c5, y1, y2, y3)
};

// The cards that speed things up.
struct CfgTactics {
    int id = 0;
    std::string name;
    int item = 0;  // the card
    int time = 0;  // seconds to produce one
    std::string des;
    std::string alert;  // over the question whether to use it, with the target's name for "{1}"
    RECORD(id, name, item, time, des, alert)
};

struct CfgLuoyangAttr {
    int type = 0;
    std::string name;
    int value = 0;
    RECORD(type, name, value)
};
