#pragma once

class Node;

// Clouds over the map of the tutorial. Only the cities that the tutorial plays in are clear.
void layFog(Node& map);
bool isInFog(int cid);
