#include "Initiative.h"

#include <utility>

static Initiative::Of current = Initiative::player;

Initiative::Initiative(Of now) : before(std::exchange(current, now)) {}

Initiative::~Initiative() { current = before; }

Initiative::Of Initiative::now() { return current; }

std::function<void()> Initiative::kept(std::function<void()> later) {
    return [later = std::move(later), of = current] {
        const Initiative as(of);
        later();
    };
}
