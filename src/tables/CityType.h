#pragma once

// The `type` of a city. Gates and the palace are only on Luoyang's map.
struct CityType {
    static constexpr int township = 1, mainCity = 2, gate = 3, palace = 4;
};
