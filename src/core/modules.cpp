#include "modules.h"

#include <utility>
#include <vector>

namespace {
std::vector<std::shared_ptr<void>> modules;
}

void Run::add(std::shared_ptr<void> module) { modules.push_back(std::move(module)); }

void Run::restart() {
    ++number;  // first, so that a module that ends can't reach one that has ended already
    for (auto ending = std::exchange(modules, {}); !ending.empty();) ending.pop_back();
}
