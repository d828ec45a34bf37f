#pragma once

struct RoomCityRecord;

// A city as the store knows it. One that isn't on the map any more is empty, and nobody's.
const RoomCityRecord& cityOf(int cid);

bool isHeld(int cid);  // by the player or his camp
