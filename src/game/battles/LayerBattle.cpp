#include "LayerBattle.h"

void LayerBattle::create(Node& on, Act left) {
    loadLayout("LayerBattle.csb", false);
    on.add(view);
    this->on("btn_back", std::move(left));
}

void LayerBattle::loadBattle(const WatchBattle& /*battle*/) {}
