#pragma once

class Node;

bool isGuideRoom();  // the one that the tutorial plays in

// Clouds over its map. Only the cities that the tutorial plays in are clear.
void layFog(Node& map);
bool isInFog(int cid);
