#include "modules.h"

#include <memory>
#include <utility>
#include <vector>

namespace {
std::vector<std::shared_ptr<void>> modules;
}

void Run::add(void* module, void (*end)(void* module)) { modules.emplace_back(module, end); }

void Run::restart() {
    ++number;  // first, so that a module that ends can't reach one that has ended already
    for (auto ending = std::exchange(modules, {}); !ending.empty();) ending.pop_back();
}
