#pragma once
#include "Award.h"

struct CfgItem {
    int id = 0;
    std::string name, icon;
    int tab = 0;                 // 3: listed in the bag
    int canuse = 0, keyuse = 0;  // can be used; several at once
    int limitTs = 0;             // days that it lasts; 0: for ever
    int itemnum = 0;             // silver that a contract brings
    int value = 0, cost = 0;     // gold for a tactic card, for opening a pack
    Awards awards;               // what is in the pack
    std::string miaoshu, desc;   // what it is; `desc` in the black market, if there is one
    RECORD(id, name, icon, tab, canuse, keyuse, limitTs, itemnum, value, cost, awards, miaoshu, desc)
};

struct CfgEquip {
    int id = 0;
    std::string name, desc;
    int quality = 0;  // 1 white, 2 green, 3 blue, 4 purple, 5 orange; also its highest level
    int type = 0;     // 1 weapon, 2 mount, 3 armour
    int buy = 0, sell = 0;
    int attr1 = 0, attr1Num = 0, attr1Add = 0;  // an attribute, its value and what a level adds
    int attr2 = 0, attr2Num = 0, attr2Add = 0;
    RECORD(id, name, desc, quality, type, buy, sell, attr1, attr1Num, attr1Add, attr2, attr2Num, attr2Add)
};

// Goods of the equipment shop that are no equipment.
struct CfgEquipShop {
    int quality = 0;  // the goods' id
    int costItem = 0, cost = 0;
    RECORD(quality, costItem, cost)
};

struct CfgEquipShopLevel {
    int lv = 0;
    int allexp = 0, maxexp = 0;
    RECORD(lv, allexp, maxexp)
};

// Goods of the black market: so many of item 1 for so many of item 2.
struct CfgShop {
    int id = 0;
    int item1 = 0, num1 = 0, item2 = 0, num2 = 0;
    RECORD(id, item1, num1, item2, num2)
};

struct CfgShopInner {
    int id = 0;
    int item1 = 0, num1 = 0;
    int num2 = 0;  // gold
    RECORD(id, item1, num1, num2)
};

struct Chance {
    int itemid = 0, amount = 0;
    int rate = 0;  // in hundredths of a percent
    RECORD(itemid, amount, rate)
};

struct CfgVictorybox {
    int id = 0;
    std::string name;
    int openDay = 0;
    Awards awards;
    std::vector<Chance> rateAwards;  // an equipment piece, then a general
    RECORD(id, name, openDay, awards, rateAwards)
};
