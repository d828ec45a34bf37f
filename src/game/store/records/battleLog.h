#pragma once
#include "core/records.h"

// What players watch of a battle. It was decided when it began; the log says who did what to whom, in order. What is
// missing means something: an order without an actor only changes the state of its targets.

// A single record, or a list of them.
template <class Item>
struct OneOrMore : std::vector<Item> {
    using std::vector<Item>::vector;
};

template <class Item>
void read(const Json& value, OneOrMore<Item>& list) {
    if (!value.is_object()) return read(value, static_cast<std::vector<Item>&>(list));
    list.clear();
    read(value, list.emplace_back());
}

struct BuffRecord {
    int type = 0;  // of `cfg_buff`; above 1000 the awakened skill whose buff it is
    int step = 0;  // above 0: one more; below 0: one, however often it is told; 0: one ends
    RECORD(type, step)
};

struct BattleUnitRecord {
    int id = 0;  // in this log; 0 is the wall
    int gid = 0;
    int pos = 0;  // 1 to 3 the front line, 4 to 6 the back line; any other waits off the field
    int armynum = 0, armytype = 1;
    int level = 1;
    int anger = 0;     // rage, up to 3
    int awakenLv = 0;  // 4: awakened
    RECORD(id, gid, pos, armynum, armytype, level, anger, awakenLv)
};

struct BattleActorRecord {
    static constexpr int high = 1, low = 2;  // morale: it strikes twice, or not at all

    int id = 0;
    int skill = 0;  // 0: the ordinary blow of its arm type
    std::optional<int> morale;
    std::optional<int> hp, die;  // of one who dies of his own doing
    std::optional<int> anger;
    std::optional<OneOrMore<BuffRecord>> buff;  // those that end
    RECORD(id, skill, morale, hp, die, anger, buff)
};

struct BattleTargetRecord {
    enum { critical = 1, dodge, insight };  // kinds of hits

    int id = 0;
    int hp = 0, die = 0;
    int anger = 0;
    std::optional<OneOrMore<BuffRecord>> buff;
    int effect = 0;
    int restraint = 0;  // 1: the stronger arm type strikes, 2: the weaker, 3: both in a way
    int sequence = 0;   // 1 or 2: with which of two strikes it is hit
    RECORD(id, hp, die, anger, buff, effect, restraint, sequence)
};

struct ReplacementRecord {
    int id = 0, pos = 0;
    std::vector<int> anger;  // of the units 1, 2, 3 ...
    RECORD(id, pos, anger)
};

struct ComboInfo {  // of `cfg_combo`; a side that is missing keeps what it has
    std::optional<std::vector<int>> atkCombo, defCombo;
    RECORD(atkCombo, defCombo)
};

struct BattleOrder {
    struct Fight {
        std::optional<BattleActorRecord> atk;
        std::optional<std::vector<BattleTargetRecord>> def;
        std::optional<int> skill;
        RECORD(atk, def, skill)
    } fight;
    std::vector<ReplacementRecord> move;
    std::optional<int> nextDef;  // the defender who takes over
    std::optional<ComboInfo> comboInfo;
    RECORD(fight, move, nextDef, comboInfo)
};

struct BattleLog {
    std::optional<int64_t> startTime;
    int updateType = 0;  // above 0: deaths and the ends of buffs are told; else a unit without soldiers is dead

    struct Lord {
        std::string uname;
        std::optional<int> cid;  // instead of a name: the garrison of that city
        RECORD(uname, cid)
    };
    struct Lords {
        Lord atk;
        OneOrMore<Lord> def;
        int nextDef = 1;  // who of them defends first
        RECORD(atk, def, nextDef)
    } roleInfo;
    struct Treasures {  // of each of them
        std::vector<std::vector<int>> atk, def;
        RECORD(atk, def)
    } wareInfo;
    struct City {
        int hp = 0, reserve = 0;  // the wall and who stands on it
        RECORD(hp, reserve)
    };
    std::optional<City> cityInfo;
    struct Units {
        std::vector<BattleUnitRecord> atk, def;
        RECORD(atk, def)
    } generalInfo;
    std::optional<ComboInfo> comboInfo;
    std::vector<std::vector<BattleOrder>> roundInfo;
    RECORD(startTime, updateType, roleInfo, wareInfo, cityInfo, generalInfo, comboInfo, roundInfo)
};
