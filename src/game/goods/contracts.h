#pragma once
#include <vector>

// How a lord may have come by the silver of a contract, an item from 201 to 206. The amount follows the words.
std::vector<const char*> windfalls(int contract);
