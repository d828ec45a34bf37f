#pragma once
#include <optional>
#include <set>

#include "game/store/records/buildings.h"
#include "tables/Table.h"

struct BuildingChanged {
    int position;
    enum { begun, changed, finished, gone } what;
};
struct BuildingsLoaded {};

// What the player knows of the buildings in the city that he is in. What is late and belongs to another one is dropped.
class Buildings {
public:
    static constexpr int places = 10;

    void expect();        // all buildings of a city were asked for: pushes from now on may be newer
    void enter(int cid);  // nothing is known of it yet
    void load(int cid, const std::vector<BuildingRecord>& all);
    void update(const BuildingRecord& building);
    void updateOneByOne(int cid, std::vector<BuildingRecord> buildings);  // all are stored at once, but show one by one
    void remove(int64_t id);                                              // for good, even if older news still name it
    void finish(int position);  // the time of its work has come; the server is still to tell

    const BuildingRecord* at(int position) const { return known.find(position); }
    std::vector<BuildingRecord> all() const;
    int city() const { return cid; }

private:
    std::optional<BuildingChanged> take(const BuildingRecord& building);

    int cid = 0;
    Table<&BuildingRecord::position> known;
    std::set<int64_t> removed;
    bool expects = false;
    std::vector<BuildingRecord> toldMeanwhile;
};
