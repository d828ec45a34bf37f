#pragma once

class Node;

bool isGuideRoom();  // the one that the tutorial plays in

// Clouds over its map. The cities that the tutorial plays in are clear, and those that the player
// holds or can march on: laid anew, the clouds give way to him.
void layFog(Node& map);
