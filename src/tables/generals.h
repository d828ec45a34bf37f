#pragma once
#include "core/records.h"

// Stats, growths and flat attributes are stored times 100, here and in all tables.
struct CfgGeneral {
    int gid = 0;
    std::string name;
    int force = 0;                // 1 Shu, 2 Wu, 3 Wei, 4 other lords, 5 none
    int quality = 0;              // 1 green, 2 blue, 3 purple, 4 orange
    std::string card, icon;       // the portraits' file names
    int awakenCard = 0;           // 1: there is a portrait for the awakened
    int awakenId = 0;             // the skill after awakening; 0: never awakens
    int skillid = 0, scheme = 0;  // the skill is `scheme` while `skillid` is below 0
    int strength = 0, defence = 0, iq = 0, command = 0;
    int strength_up = 0, defence_up = 0, iq_up = 0, command_up = 0, up = 0;  // a level's growth, and their sum
    int skill1 = 0, skill2 = 0, skill3 = 0, skill4 = 0, skill5 = 0;          // each star's talent
    int combo1 = 0, combo2 = 0, combo3 = 0;
    std::string des;
    std::string face, skin, eyes, beard, hair, hat, wear, arm, pose, turn, scene;  // what the portrait is drawn from
    RECORD(gid, name, force, quality, card, icon, awakenCard, awakenId, skillid, scheme, strength, defence, iq, command,
           strength_up, defence_up, iq_up, command_up, up, skill1, skill2, skill3, skill4, skill5, combo1, combo2,
           combo3, des, face, skin, eyes, beard, hair, hat, wear, arm, pose, turn, scene)
};

struct CfgGlevel {
    int level = 0;
    int allexp = 0, maxexp = 0;  // the experience at which the level starts and ends
    RECORD(level, allexp, maxexp)
};

struct CfgGstar {
    int star = 0, quality = 0;
    int soul = 0;  // what the star costs
    RECORD(star, quality, soul)
};

struct CfgAttribute {
    int id = 0;
    std::string name, des;
    int type = 0;  // 1 a plain value, 2 a percentage
    RECORD(id, name, des, type)
};

// What a star gives for good.
struct CfgGadvance {
    int id = 0;
    std::string name;
    int type = 0;  // the attribute
    int add = 0;   // times 100; the percent itself for a percentage
    RECORD(id, name, type, add)
};

struct CfgAwakenAttribute {
    int id = 0;  // the awakening map * 10000 + the node, 1 to 6
    int type = 0, value = 0;
    RECORD(id, type, value)
};

// A lieutenant who suits a lord.
struct CfgGeneralFate {
    int gid = 0, fate = 0;
    RECORD(gid, fate)
};

struct CfgGeneralArmytype {
    int gid = 0;
    int armytype1 = 0, armytype2 = 0, armytype3 = 0, armytype4 = 0, armytype5 = 0;
    int guidetype = 0;  // the one that the advisor chooses
    RECORD(gid, armytype1, armytype2, armytype3, armytype4, armytype5, guidetype)
};

struct CfgArmytype {
    int id = 0;
    std::string name;
    int type = 0;   // its last digit: 1 infantry, 2 archers, 3 cavalry, 4 special
    int cost = 0;   // copper a soldier
    int model = 0;  // how its soldiers look, 1 to 18
    std::string des;
    RECORD(id, name, type, cost, model, des)
};

struct CfgRecruit {
    int type = 0;  // 1 with recruit orders, 2 with gold, 3 the day's free one
    int itemid = 0;
    int cost = 0, five = 0;  // for one card, for five
    RECORD(type, itemid, cost, five)
};
