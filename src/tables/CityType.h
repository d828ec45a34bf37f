#pragma once

// The `type` of a city. Gates and the palace are only on Luoyang's map.
struct CityType {
    static constexpr int township = 1, mainCity = 2, gate = 3, palace = 4;
};

// The row of its governor's hall, and of the bandits who hold it while nobody owns it.
constexpr int rowAtLevel(int cityType, int hallLevel) { return cityType * 1000 + hallLevel; }
