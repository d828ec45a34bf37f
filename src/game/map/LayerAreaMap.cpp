#include "LayerAreaMap.h"

void LayerAreaMap::create(Node& /*on*/) {}
